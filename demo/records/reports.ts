import { isoDay, moment } from './calendar';
import { idOf } from './chance';
import type { Project } from './project';

/** A report that goes out on a schedule. */
export interface Report {
  id: string;
  name: string;
  type: string;
  active: boolean;
  period: number;
  /** 0 daily, 1 weekly, 2 monthly. */
  frequency: number;
  /** The day of the week from Sunday, or of the month, counted from 1. */
  slot: number;
  /** 1 own data, 2 the team's. */
  scope: number;
  projects: string[];
}

export const REPORT_TYPES = [
  { Id: 'sales', Name: 'Sales', IsTeamScope: false },
  { Id: 'leads', Name: 'Leads', IsTeamScope: true },
];

/** A project that nobody may see any more. */
export const CLOSED_PROJECT = idOf('project', 999);

/** The scheduled reports of one person. */
export class Reports {
  all: Report[] = [];
  private made = 0;

  constructor(projects: Project[]) {
    const ids = projects.slice(0, 2).map(({ id }) => id);
    const daily = { type: 'sales', active: true, period: 1, frequency: 0, slot: -1, scope: 1 };
    const leads = { ...daily, type: 'leads', scope: 2, frequency: 1, slot: 4 };
    this.add({ ...daily, name: 'Daily sales', projects: ids.slice(0, 1) });
    this.add({ ...leads, name: 'Team leads of the week', projects: [CLOSED_PROJECT, ...ids] });
    this.add({ ...daily, name: 'Month end', period: 4, frequency: 2, slot: 28, projects: ids });
    this.add({ ...daily, name: 'Launch weekend', active: false, projects: ids });
  }

  add(report: Omit<Report, 'id'>): void {
    this.all.push({ ...report, id: idOf('report', ++this.made) });
  }

  find(id: string): Report | undefined {
    return this.all.find((report) => report.id === id);
  }
}

/** The next day on which a report goes out, such as "Wed, 4 Feb 2026"; tomorrow for a slot that no day has. */
export function nextSending({ frequency, slot }: Report): string {
  const dayAfter = (days: number) => new Date(isoDay(moment(days + 1)));
  const days = Array.from({ length: 62 }, (_, i) => dayAfter(i));
  const slotOf = (day: Date) => [slot, day.getUTCDay() + 1, day.getUTCDate()][frequency];
  const next = days.find((day) => slotOf(day) === slot) ?? dayAfter(0);
  return next.toUTCString().slice(0, 16).replace(', 0', ', ');
}
