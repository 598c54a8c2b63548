import { idOf } from './chance';
import { type Lead, type Task, digitsOf, newLead } from './lead';
import { makeLeads, waitingLeads } from './lead-cases';
import type { Person } from './people';
import type { Project } from './project';
import { addTasks } from './task-cases';

/** The leads of one organisation with their tasks: the one store behind every list and figure. */
export class Leads {
  private list: Lead[];
  /** Still in the queue: in no list until an agent has them. */
  private waiting: Lead[];
  private lastLead = 1000;
  private lastEntry = 0;

  constructor(
    private readonly organisation: string,
    projects: Project[],
    /** Everybody who can have leads. */
    readonly agents: Person[],
  ) {
    this.list = makeLeads(organisation, projects, agents);
    this.waiting = organisation === 'DEMO' ? waitingLeads(projects) : [];
    addTasks(organisation, this.list, () => this.entryId());
  }

  get all(): readonly Lead[] {
    return this.list;
  }

  /** The leads of a person's team and the unassigned ones; in a small organisation, all. */
  seenBy({ team }: Person): Lead[] {
    const everything = this.organisation !== 'DEMO';
    return this.list.filter(({ agent }) => everything || !agent || team.includes(agent.agent));
  }

  find(id: unknown): Lead | undefined {
    return [...this.list, ...this.waiting].find((lead) => lead.id === id);
  }

  /** A task or note, with the lead that it belongs to. */
  findTask(id: unknown): { lead: Lead; task: Task } | undefined {
    for (const lead of this.list) {
      const task = lead.tasks.find((one) => one.id === id);
      if (task) return { lead, task };
    }
    return undefined;
  }

  /** Every lead with this phone number; none for an empty one. */
  withPhone(phone: string): Lead[] {
    const digits = digitsOf(phone);
    return digits ? this.list.filter(({ mobile }) => digitsOf(mobile) === digits) : [];
  }

  /** The leads of the same person, the given one among them. */
  recordsOf(lead: Lead): Lead[] {
    const records = this.withPhone(lead.mobile);
    return records.includes(lead) ? records : [lead];
  }

  add(values: Partial<Lead>): Lead {
    const lead = newLead(idOf('lead', ++this.lastLead), values);
    this.list.push(lead);
    return lead;
  }

  remove(leads: Lead[]): void {
    this.list = this.list.filter((lead) => !leads.includes(lead));
  }

  /** Moves a lead to another stage, and notes the move in its history. */
  move(lead: Lead, to: string, by: Person, lost?: Lead['lost']): void {
    if (lead.stage === to) return;
    lead.updated = Date.now();
    lead.moves.push({ id: this.entryId(), from: lead.stage, to, time: lead.updated, by });
    lead.stage = to;
    lead.lost = to === 'S7' ? lost : undefined;
  }

  /** Takes a lead out of the queue and gives it to an agent. */
  handOver(id: string, agent: Person): void {
    const lead = this.waiting.find((one) => one.id === id);
    if (!lead) return;
    this.waiting = this.waiting.filter((one) => one !== lead);
    this.list.push({ ...lead, agent, updated: Date.now() });
  }

  /** The id of a new task, activity or stage move. */
  entryId(): string {
    return idOf('task', ++this.lastEntry);
  }
}
