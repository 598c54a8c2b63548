import type { BallotDocument } from './ballot';
import { moment } from './calendar';
import { STAGES } from './lead-lists';
import type { Person } from './people';
import type { Project } from './project';

/** The kinds of entries in a lead's history. */
export const TaskType = {
  EMAIL: 2,
  APPOINTMENT: 11,
  WHATSAPP: 12,
  PHONE: 13,
  NOTE: 14,
  STAGE_MOVE: 18,
  LINE: 50,
} as const;

/** A call, message or e-mail that took place. */
export interface Activity {
  id: string;
  type: number;
  title: string;
  time: number;
  by?: Person;
  /** Only for calls that the telephone system recorded. */
  call?: { outbound: boolean; seconds: number };
  emailBody?: string;
}

/** Something to do for a lead, or a note, which has no `start`. */
export interface Task {
  id: string;
  type: number;
  title: string;
  details: string;
  start?: number;
  end?: number;
  /** When it was done. */
  completed?: number;
  bookmarked: boolean;
  /** Nobody planned it: it only represents the contact in `activities`. */
  logged?: true;
  created: number;
  updated: number;
  by?: Person;
  activities: Activity[];
}

/** One step of a lead in the pipeline. */
export interface StageMove {
  id: string;
  from: string;
  to: string;
  time: number;
  by?: Person;
}

/** One time that a buyer got in touch. */
export interface Enquiry {
  source?: number;
  campaign?: number;
  time: number;
}

/** A buyer's interest in one project. The same person in two projects is two leads with one number. */
export interface Lead {
  id: string;
  name: string;
  mobile: string;
  email: string;
  project?: Project;
  agent?: Person;
  stage: string;
  status: string;
  /** Newest first; the first names the lead's source and campaign. */
  enquiries: Enquiry[];
  favourite: boolean;
  /** 0 verified, 1 in part, 2 not, 3 no mark. */
  qualification: number;
  /** Why stage, status and agent can't be changed. */
  blocked?: string;
  lost?: { reason?: string; remarks: string };
  /** The stages in which it was given to another agent. */
  reassignedIn?: string[];
  /** A lead with a booking can't be deleted. */
  booked?: true;
  repeatBuyer?: true;
  refusedForInterests?: true;
  created: number;
  updated: number;
  /** When somebody last got in touch. */
  contacted?: number;
  /** The other values of the lead form, by field name. */
  fields: Record<string, unknown>;
  /** The documents of a ballot. */
  documents?: BallotDocument[];
  tasks: Task[];
  moves: StageMove[];
  /** Recorded calls that belong to no task yet. */
  unlinkedCalls: Activity[];
}

/** A new lead, with the given values. */
export function newLead(id: string, values: Partial<Lead>): Lead {
  const created = values.created ?? Date.now();
  return {
    id,
    name: '',
    mobile: '',
    email: '',
    stage: 'S1',
    status: '',
    enquiries: [],
    favourite: false,
    qualification: 3,
    created,
    updated: created,
    fields: {},
    tasks: [],
    moves: [],
    unlinkedCalls: [],
    ...values,
  };
}

/** A task that was just written down, with the given values over it. */
export function newTask(id: string, type: number, values: Partial<Task>): Task {
  const created = values.created ?? Date.now();
  const empty = { title: '', details: '', bookmarked: false, activities: [] };
  return { id, type, ...empty, created, updated: values.completed ?? created, ...values };
}

/** Phone numbers are compared by their digits. */
export const digitsOf = (phone: string): string => phone.replace(/\D/g, '');

/** The group of the lead list: 0 new, 1 ongoing, 2 completed. */
export function groupOf({ stage }: Lead): number {
  const found = STAGES.find(({ Id }) => Id === stage);
  return found?.IsTerminal ? 2 : found && found.OrderNo > 1 ? 1 : 0;
}

/** Whether the lead is neither won nor lost. */
export const isOpen = (lead: Lead): boolean => groupOf(lead) < 2;

/** Whether an open lead has not heard from anybody for 30 days. */
export const isIdle = (lead: Lead): boolean =>
  isOpen(lead) && (lead.contacted ?? lead.created) < moment(-30);

/** A task with a date. */
export type DatedTask = Task & { start: number };

/** The tasks that are still to be done, earliest first. */
export const openTasks = ({ tasks }: Lead): DatedTask[] =>
  tasks
    .filter((task): task is DatedTask => task.start !== undefined && !task.completed)
    .sort((a, b) => a.start - b.start);

/** Whether the day of an open task is over. */
export const isOverdue = ({ start }: DatedTask): boolean => start < moment(0);
