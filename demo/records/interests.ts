import { moment } from './calendar';
import { idOf } from './chance';
import { INTEREST_CASES } from './interest-cases';
import type { Lead } from './lead';
import type { Leads } from './leads';
import type { Person } from './people';
import type { Project } from './project';
import type { Unit } from './unit';

/** A buyer's wish for one unit. */
export interface Interest {
  id: string;
  lead: Lead;
  unit: Unit;
  /** The place of the unit among the buyer's wishes, from 1. */
  priority: number;
  created: number;
  /** Who took it, where that isn't the lead's agent. */
  agent?: Person;
  /** The values of the interest form with "comment" and "chequeNum", by field name. */
  fields: Record<string, unknown>;
  /** The picture of the cheque: its file's id with its ending. */
  cheque?: { file: string; time: number; by?: string };
}

/** The unit interests of one organisation. */
export class Interests {
  private list: Interest[];
  private last = 10_000;

  constructor(
    /** The units that the first interests are about. */
    units: Unit[],
    leads: Leads,
    /** Called with each unit whose count has changed. */
    private readonly changed: (unit: Unit) => void,
  ) {
    this.list = INTEREST_CASES.flatMap(([number, names, cheque], row) =>
      names.flatMap((name, place): Interest[] => {
        const lead = leads.find(idOf('lead', number));
        const unit = units.find((one) => one.name === name);
        if (!lead || !unit) return [];
        const file = `${idOf('file', 800_000 + number)}.${cheque}`;
        const created = moment(row - 9, 10, 30);
        return [
          {
            id: idOf('interest', number * 10 + place),
            lead,
            unit,
            priority: place + 1,
            created,
            fields: {
              Purpose: 1,
              comment: place ? '' : 'Would like to move in next year.',
              chequeNum: cheque && `00012${number}`,
            },
            cheque: cheque && { file, time: created, by: lead.agent?.name },
          },
        ];
      }),
    );
  }

  find(id: string): Interest | undefined {
    return this.list.find((interest) => interest.id === id);
  }

  ofUnit(unit: Unit): Interest[] {
    return this.list.filter((interest) => interest.unit === unit);
  }

  ofLead(id: string): Interest[] {
    return this.list.filter(({ lead }) => lead.id === id);
  }

  /** A lead's interests in one project, the first choice first. */
  inProject(lead: Lead, project: Project): Interest[] {
    return this.ofLead(lead.id).filter(({ unit }) => unit.project === project);
  }

  /** Sets the units that a lead wants in a project, the first choice first. An interest that stays keeps its id. */
  set(lead: Lead, project: Project, units: Unit[]): Interest[] {
    const before = this.inProject(lead, project);
    const after = [...new Set(units)].map((unit, place) => {
      const interest = before.find((one) => one.unit === unit) ?? this.blank(lead, unit);
      return Object.assign(interest, { priority: place + 1 });
    });
    this.list = [...this.list.filter((one) => !before.includes(one)), ...after];
    new Set([...before, ...after]).forEach(({ unit }) => this.recount(unit));
    return after;
  }

  remove(interest: Interest): void {
    this.list = this.list.filter((other) => other !== interest);
    this.recount(interest.unit);
  }

  private blank(lead: Lead, unit: Unit): Interest {
    const id = idOf('interest', ++this.last);
    return { id, lead, unit, priority: 1, created: Date.now(), fields: {} };
  }

  private recount(unit: Unit): void {
    unit.interests = this.ofUnit(unit).length;
    this.changed(unit);
  }
}
