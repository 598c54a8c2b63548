import {
  type Booking,
  BookingStatus,
  CANCELLATION,
  Logged,
  type Step,
  type StoredDocument,
  newBooking,
  pendingStep,
} from './booking';
import { bookingKeys, bulkBookings, isTaken } from './booking-bulk';
import { caseBookings, projectOfCase } from './booking-cases';
import { idOf, numberOf } from './chance';
import type { People, Person } from './people';
import type { Project } from './project';
import type { Session } from './sessions';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';
import type { Units } from './units';

/** Whether somebody takes steps and answers requests, or has to ask for them. In a small organisation everybody may. */
export const manages = ({ person, organisation, prospect }: Session): boolean =>
  !prospect && (person.team.length > 1 || organisation.code !== 'DEMO');

/** Whether somebody may open a booking: staff those of their organisation, a prospect what they have reserved. */
export const mayOpen = (booking: Booking, { person, organisation, prospect }: Session): boolean =>
  booking.organisation === organisation.code && (!prospect || booking.madeBy === person);

/** The one store of bookings. Each step moves the unit too. A project's bookings are made on first use. */
export class Bookings {
  /** Uploads that no booking has yet; those of a new booking with its `ReferenceId`. */
  readonly loose = new Map<string, StoredDocument & { reference?: string }>();
  private readonly made = new Map<Project, Booking[]>();
  private lastNumber = 100;
  private lastLine = 5000;

  constructor(
    private readonly projects: Map<string, Project>,
    private readonly people: People,
    private readonly units: Units,
  ) {}

  /** The bookings of a project that aren't cancelled. */
  of(project: Project): Booking[] {
    return this.allOf(project).filter(({ cancelled }) => !cancelled);
  }

  /** The booking that holds a unit. */
  ofUnit(unit: Unit): Booking | undefined {
    return this.of(unit.project).find((booking) => booking.unit === unit);
  }

  /** A booking that the session may open, cancelled or not. */
  find(id: string, session: Session): Booking | undefined {
    const number = numberOf('booking', id);
    const project = this.projects.get(
      idOf('project', projectOfCase(number) ?? Math.floor(number / 10_000)),
    );
    const among = project ? this.allOf(project) : [...this.made.values()].flat();
    const found = among.find((booking) => booking.id === id);
    return found && mayOpen(found, session) ? found : undefined;
  }

  /** The bookings of a person's team. The head of sales sees those of the agencies too. */
  seenBy({ person, organisation }: Session, projects = [...this.projects.values()]): Booking[] {
    const isDemo = organisation.code === 'DEMO';
    const team = isDemo ? person.team : [person.agent];
    const seesAll = isDemo && person === this.people.byName('grace@demo.test');
    const inTeam = (agent?: Person) => agent !== undefined && team.includes(agent.agent);
    return projects
      .flatMap((project) => this.of(project))
      .filter((booking) => booking.organisation === organisation.code)
      .filter(({ agent, secondAgent }) => seesAll || inTeam(agent) || inTeam(secondAgent));
  }

  /** A new booking, which has taken no step yet. */
  add(unit: Unit, values: Partial<Booking>): Booking {
    const booking = newBooking(bookingKeys(++this.lastNumber), unit, values);
    this.allOf(unit.project).push(booking);
    return booking;
  }

  /** The number of a new buyer, add-on line or payment. */
  lineNumber(): number {
    return ++this.lastLine;
  }

  /** Asks for approval of a step, or without one, of a cancellation. */
  request(booking: Booking, step: Step | undefined, by: Person, reason?: string): void {
    booking.subStatus = step?.request ?? CANCELLATION;
    this.note(booking, step?.unitStatus ?? CANCELLATION, Logged.REQUEST, by, reason);
    if (!step || booking.status !== BookingStatus.IN_PROGRESS) return this.changed(booking);
    booking.status = BookingStatus.PRE_RESERVED;
    this.units.move(booking.unit, UnitStatus.PRE_RESERVED);
  }

  /** Takes a step, which also answers a pending request. */
  take(booking: Booking, step: Step, by: Person): void {
    booking.status = step.status;
    booking.subStatus = 0;
    booking.dates[step.date] ??= Date.now();
    this.note(booking, step.unitStatus, Logged.APPROVED, by);
    this.units.move(booking.unit, step.unitStatus);
  }

  /** Rejects the pending request; the status stays. */
  deny(booking: Booking, by: Person, reason?: string): void {
    const cancelling = booking.subStatus === CANCELLATION;
    const asked = cancelling
      ? CANCELLATION
      : (pendingStep(booking)?.unitStatus ?? booking.unit.status);
    booking.subStatus = 0;
    this.note(booking, asked, Logged.DENIED, by, reason);
    this.changed(booking);
  }

  /** Ends a booking and frees its unit. The log stays. */
  cancel(booking: Booking, by: Person, reason?: string): void {
    booking.cancelled = true;
    booking.subStatus = 0;
    this.note(booking, CANCELLATION, Logged.APPROVED, by, reason);
    this.units.move(booking.unit, UnitStatus.AVAILABLE);
  }

  /** Notifies the unit's room that its booking has changed. */
  changed({ unit }: Booking): void {
    this.units.changed(unit);
  }

  private note(booking: Booking, unitStatus: number, action: number, by: Person, detail?: string) {
    booking.log.unshift({ unitStatus, action, by: by.name, time: Date.now(), detail });
    if (booking.quirk !== 'no documents') booking.quirk = undefined;
  }

  private allOf(project: Project): Booking[] {
    const known = this.made.get(project);
    if (known) return known;
    const units = this.units.of(project);
    const cases = caseBookings(project, units, this.people);
    const rest = units.filter((unit) => isTaken(unit) && !cases.some((one) => one.unit === unit));
    const bookings = [...cases, ...bulkBookings(project, rest, this.people)];
    this.made.set(project, bookings);
    return bookings;
  }
}
