import { isSunday, moment } from './calendar';
import { type Dice, dice } from './chance';
import { type Activity, type Lead, type Task, TaskType, isOpen, newTask } from './lead';

const HOUR = 3_600_000;
const { PHONE, WHATSAPP, EMAIL, APPOINTMENT, LINE, NOTE } = TaskType;
const TYPES = [PHONE, WHATSAPP, EMAIL, APPOINTMENT, LINE];

/** Titles for each of `TYPES`. */
const TITLES = [
  ['Call about the loan', 'Call back', 'Ask how the viewing went'],
  ['Send the floor plans', 'Send directions to the gallery', 'Share the new pictures'],
  ['Mail the price list', 'Mail the payment schedule', 'Mail the brochure'],
  ['Show flat visit', 'Second viewing', 'Meet the banker'],
  ['Send the video tour', 'Say thank you', 'Send a reminder of the open day'],
];
const REMARKS = [
  'Asked for a high floor',
  'Wants to bring her parents along',
  'Compares with a resale flat nearby',
  'No answer',
  'Sent the price list',
];
const NOTES = [
  'Prefers a high floor, away from the road.',
  'Her bank has approved a loan in principle. She wants to sell her flat first, so completion after next summer would suit her best; her parents would like a unit in the same tower.',
  'Best reached <b>after 6 pm</b>.',
  'Has two children at school nearby.',
  'Needs two parking lots.',
];

/** Writes the tasks of the start into the leads. */
class TaskWriter {
  constructor(
    private readonly nextId: () => string,
    private readonly roll: Dice,
  ) {}

  /** The n-th task of a series, which goes through all types in turn. */
  task(lead: Lead, n: number, planned: number, more: Partial<Task> = {}): Task {
    const type = TYPES[n % 5] ?? PHONE;
    const movable = type === APPOINTMENT && planned > moment(1) && isSunday(planned);
    const start = movable ? planned + 24 * HOUR : planned;
    const task = newTask(this.nextId(), type, {
      title: TITLES[n % 5]?.[Math.floor(n / 5) % 3],
      start,
      end: type === APPOINTMENT ? start + HOUR : undefined,
      created: Math.min(start, moment(0)) - HOUR,
      by: lead.agent,
      ...more,
    });
    lead.tasks.push(task);
    return task;
  }

  activity({ agent, name }: Lead, type: number, time: number, outbound = true): Activity {
    const titles: Record<number, string> = { [PHONE]: 'Called', [EMAIL]: 'E-mail sent' };
    return {
      id: this.nextId(),
      type,
      title: titles[type] ?? 'WhatsApp sent',
      time,
      by: agent,
      ...(type === PHONE && { call: { outbound, seconds: this.roll.whole(40, 300) } }),
      ...(type === EMAIL && { emailBody: `<p>Dear ${name},</p><p>Here is the price list.</p>` }),
    };
  }

  /** The lead that shows everything: 45 tasks, 30 remarks, 40 events over eight days. */
  everything(lead: Lead): void {
    for (let n = 0; n < 10; n++) {
      const start = n < 5 ? moment(n - 5, 10) : moment(0, 2 * n - 1);
      const more = { details: n % 3 ? '' : REMARKS[n / 3], bookmarked: n === 3 };
      const task = this.task(lead, n, start, more);
      if (n === 0 || n === 2) task.activities.push(this.activity(lead, task.type, start + HOUR));
    }
    // Three fall into one hour: a fourth there meets the threshold.
    [moment(1, 16), moment(3, 10), moment(3, 10, 15), moment(5, 11), moment(3, 10, 30)].forEach(
      (start, n) => this.task(lead, 10 + n, start),
    );
    NOTES.forEach((details, n) => {
      const values = { details, created: moment(-1 - n, 19), by: lead.agent, bookmarked: !n };
      lead.tasks.push(newTask(this.nextId(), NOTE, values));
    });
    for (let n = 0; n < 25; n++) {
      const start = moment(-1 - (n % 8), 11 + 2 * Math.floor(n / 8));
      const more = { details: REMARKS[(n * 2) % 5], completed: start + HOUR };
      const task = this.task(lead, n, start, more);
      if (n % 5 < 2) task.activities.push(this.activity(lead, task.type, start));
    }
    lead.unlinkedCalls = [0, 1, 2].map((n) =>
      this.activity(lead, PHONE, moment(-1 - n, 18, 5), n !== 1),
    );
    lead.contacted = moment(-1, 18, 5);
  }

  /** The way to the lead's stage, and the call that began it. */
  past(lead: Lead, withCall: boolean): void {
    const reached = Number(lead.stage.slice(1));
    const way = reached === 7 ? [1, 2, 3, 4].slice(0, this.roll.whole(2, 4)) : [1, 2, 3, 4, 5];
    const stages = [...way.filter((n) => n < reached), reached].map((n) => `S${n}`);
    const step = ((lead.contacted ?? lead.created) - lead.created) / stages.length;
    lead.moves = stages.slice(1).map((to, i) => ({
      id: this.nextId(),
      from: stages[i] ?? '',
      to,
      time: Math.round(lead.created + (i + 1) * step),
      by: lead.agent,
    }));
    if (!withCall || !lead.contacted) return;
    const task = this.task(lead, 5, lead.contacted, { completed: lead.contacted });
    task.activities.push(this.activity(lead, PHONE, lead.contacted));
  }

  /** Overdue tasks and tasks for today, spread over an agent's open leads. */
  due(leads: Lead[], overdue: number, today: number): void {
    for (let n = 0; n < overdue + today; n++) {
      const lead = leads[n % leads.length];
      const start = n < overdue ? moment(-1 - n, 10) : moment(0, 9 + 2 * (n - overdue));
      if (lead) this.task(lead, n, start);
    }
  }
}

/** Gives the leads their tasks and history. Leads 2 and 3 stay without any. */
export function addTasks(organisation: string, leads: Lead[], nextId: () => string): void {
  const roll = dice(`${organisation}/tasks`);
  const writer = new TaskWriter(nextId, roll);
  const [first, , , ...others] = leads;
  if (!first) return;
  writer.everything(first);
  writer.past(first, false);
  others.forEach((lead) => writer.past(lead, true));

  const open = others.filter((lead) => lead.agent && isOpen(lead));
  const agents = new Set(open.map(({ agent }) => agent).filter((agent) => agent !== first.agent));
  [...agents].slice(0, 8).forEach((agent, n) => {
    const own = open.filter((lead) => lead.agent === agent);
    const [overdue, today] = [[5, 5] as const, [3, 2] as const][n] ?? [1 + (n % 2), 1];
    writer.due(own, overdue, today);
  });
  open
    .slice(11)
    .filter((_, n) => n % 3 > 0)
    .forEach((lead, n) => writer.task(lead, n, moment(roll.whole(4, 13), roll.whole(12, 18))));
}
