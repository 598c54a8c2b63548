import { numberOf } from './chance';
import type { People, Person } from './people';
import type { Project } from './project';
import { type Plan, type Unit, makePlans } from './unit';
import { HOLD_TIME, setCases } from './unit-cases';
import { UnitStatus } from './unit-status';

/** Most units that one person may hold at a time. */
export const MAX_HOLDS = 3;
const LONGEST_TIMER = 2 ** 31 - 1;

/** The result of a change, or why it was refused. */
export type Outcome = { done: string } | { refused: string };

/** The one store of units: a change shows in every reply. A project's units are made on first use. */
export class Units {
  private readonly made = new Map<string, Plan[]>();
  private readonly timers = new Map<string, NodeJS.Timeout>();

  constructor(
    private readonly projects: Map<string, Project>,
    private readonly people: People,
    /** Called with each unit that changed. */
    readonly changed: (unit: Unit) => void,
  ) {}

  /** The buildings of a project. */
  plans(project: Project): Plan[] {
    const known = this.made.get(project.id);
    if (known) return known;
    const plans = makePlans(project);
    setCases(plans, project.number, this.people);
    this.made.set(project.id, plans);
    this.of(project).forEach((unit) => this.watch(unit));
    return plans;
  }

  /** All units of a project, building by building. */
  of(project: Project): Unit[] {
    return this.plans(project)
      .flatMap((plan) => plan.rows.flat())
      .filter((unit) => unit !== null);
  }

  find(id: string): Unit | undefined {
    const number = Math.floor(numberOf('unit', id) / 10_000);
    const project = [...this.projects.values()].find((p) => p.number === number);
    return project && this.of(project).find((unit) => unit.id === id);
  }

  /** Units that somebody holds, in all projects whose holds can be theirs from the start. */
  heldBy(person: Person): Unit[] {
    const own = [...this.projects.values()].filter((p) => p.number === 1 || p.number === 4);
    own.forEach((project) => this.plans(project));
    return [...this.made.values()]
      .flatMap((plans) => plans.flatMap((plan) => plan.rows.flat()))
      .filter((unit) => unit !== null)
      .filter((unit) => unit.hold?.agent === person.agent);
  }

  /** Holds, releases or takes back a unit, as far as the rules allow. */
  setStatus(unit: Unit, status: number, person: Person): Outcome {
    const refused = this.refusal(unit, status, person);
    if (refused) return { refused };
    const wasHeld = unit.status === UnitStatus.ON_HOLD;
    unit.status = status;
    unit.hold =
      status === UnitStatus.ON_HOLD
        ? { agent: person.agent, agentName: person.name, until: Date.now() + HOLD_TIME }
        : undefined;
    this.watch(unit);
    this.changed(unit);
    if (status === UnitStatus.ON_HOLD) return { done: `${unit.name} is on hold for you` };
    if (status === UnitStatus.NOT_RELEASED)
      return { done: `${unit.name} is not released any more` };
    return { done: wasHeld ? `The hold on ${unit.name} has ended` : `${unit.name} is released` };
  }

  /** Gives a unit the status that follows from its booking. That ends a hold. */
  move(unit: Unit, status: number): void {
    unit.status = status;
    unit.hold = undefined;
    this.watch(unit);
    this.changed(unit);
  }

  remark(unit: Unit, remarks: string): void {
    unit.remarks = remarks || null;
    this.changed(unit);
  }

  /** Ends all timers; the store isn't used after that. */
  close(): void {
    this.timers.forEach((timer) => clearTimeout(timer));
    this.timers.clear();
  }

  private refusal(unit: Unit, status: number, person: Person): string | undefined {
    const free = unit.status === UnitStatus.AVAILABLE && !unit.inactive;
    const own = unit.hold?.agent === person.agent;
    if (status === UnitStatus.ON_HOLD) {
      if (!free) return `${unit.name} is not available any more.`;
      if (this.heldBy(person).length >= MAX_HOLDS) return `You already hold ${MAX_HOLDS} units.`;
      return undefined;
    }
    if (status === UnitStatus.NOT_RELEASED)
      return free ? undefined : `Only an available unit can be taken back.`;
    if (status === UnitStatus.AVAILABLE)
      return own || unit.status === UnitStatus.NOT_RELEASED
        ? undefined
        : `${unit.name} can't be released: it isn't on hold for you.`;
    return 'A unit can be held, released or taken back.';
  }

  /** Makes the unit available when its hold runs out. */
  private watch(unit: Unit): void {
    clearTimeout(this.timers.get(unit.id));
    this.timers.delete(unit.id);
    if (!unit.hold?.until) return;
    const left = Math.min(Math.max(unit.hold.until - Date.now(), 0), LONGEST_TIMER);
    const timer = setTimeout(() => {
      unit.status = UnitStatus.AVAILABLE;
      unit.hold = undefined;
      this.timers.delete(unit.id);
      this.changed(unit);
    }, left);
    timer.unref();
    this.timers.set(unit.id, timer);
  }
}
