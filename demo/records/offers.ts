import { OFFERED_LEAD } from './lead-cases';
import type { People, Person } from './people';

const MINUTES = 60_000;
const TO_ANSWER = 5 * MINUTES;

/** A lead that waits for an agent to say yes. */
export interface Offer {
  lead: string;
  name: string;
  project: string;
  agent: string;
  /** Starts when the agent first sees the offer, so that a demo can be left alone. */
  until?: number;
}

/** Leads on their way to an agent: offered first, then assigned. */
export class Offers {
  private open: Offer[];
  /** When somebody was given a lead without being asked. */
  private readonly given = new Map<string, number>();

  constructor(private readonly people: People) {
    const { agent } = people.byName('ben@demo.test');
    this.open = [{ lead: OFFERED_LEAD, name: 'Iris Calder', project: 'Harbour One', agent }];
  }

  /** What is offered to somebody now. An offer that ran out goes to the next agent who is online. */
  to({ agent, online }: Person): Offer[] {
    const now = Date.now();
    this.open = this.open.map((offer) => ((offer.until ?? now) < now ? this.next(offer) : offer));
    if (!online) return [];
    const own = this.open.filter((offer) => offer.agent === agent);
    own.forEach((offer) => (offer.until ??= now + TO_ANSWER));
    return own;
  }

  /** Whether somebody was given a lead directly a short while ago. */
  justGiven({ agent }: Person): boolean {
    return (this.given.get(agent) ?? 0) > Date.now() - TO_ANSWER;
  }

  /** Takes or declines an offer; false when it isn't this person's any more. */
  answer(lead: string, person: Person, accepted: boolean): boolean {
    const offer = this.to(person).find((one) => one.lead === lead);
    if (!offer) return false;
    this.open = this.open.filter((one) => one !== offer);
    if (!accepted) this.open.push(this.next(offer));
    this.given.set(person.agent, Date.now());
    return true;
  }

  private next({ lead, name, project, agent }: Offer): Offer {
    const queue = this.people.all.filter((person) => person.about === 'colleague' && person.online);
    const after = queue.findIndex((person) => person.agent === agent) + 1;
    return { lead, name, project, agent: queue[after % queue.length]?.agent ?? '' };
  }
}
