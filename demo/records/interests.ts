import { moment } from './calendar';
import { idOf } from './chance';
import { INTEREST_CASES } from './interest-cases';
import type { Lead } from './lead';
import type { Leads } from './leads';
import type { Unit } from './unit';

/** A buyer's wish for one unit. */
export interface Interest {
  id: string;
  lead: Lead;
  unit: Unit;
  /** The place of the unit among the buyer's wishes, from 1. */
  priority: number;
  created: number;
  comment: string;
  cheque?: { number: string; file: string };
}

/** The unit interests of one organisation. */
export class Interests {
  private list: Interest[];

  constructor(
    /** The tower whose units the first interests are about. */
    tower: Unit[],
    leads: Leads,
    /** Hears of each unit whose count has changed. */
    private readonly changed: (unit: Unit) => void,
  ) {
    this.list = INTEREST_CASES.flatMap(([number, names, cheque], row) =>
      names.flatMap((name, place): Interest[] => {
        const lead = leads.find(idOf('lead', number));
        const unit = tower.find((one) => one.name === name);
        if (!lead || !unit) return [];
        const file = `${idOf('file', 800_000 + number)}.${cheque}`;
        return [
          {
            id: idOf('interest', number * 10 + place),
            lead,
            unit,
            priority: place + 1,
            created: moment(row - 9, 10, 30),
            comment: place ? '' : 'Would like to move in next year.',
            cheque: cheque && { number: `00012${number}`, file },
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

  remove(interest: Interest): void {
    this.list = this.list.filter((other) => other !== interest);
    interest.unit.interests = this.ofUnit(interest.unit).length;
    this.changed(interest.unit);
  }
}
