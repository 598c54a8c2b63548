import { AGENCIES, type Booking, BookingStatus, Logged, STEPS, newBooking } from './booking';
import { takesPartialDeposits } from './booking-form';
import { moment } from './calendar';
import { type Dice, dice, idOf, numberOf } from './chance';
import { buyerOf } from './lead-cases';
import type { People, Person } from './people';
import type { Project } from './project';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';

const HOUR = 3_600_000;
const WEEK = 7 * 24 * HOUR;

/** The id and the reference of the booking with this number. */
export const bookingKeys = (number: number) => ({
  id: idOf('booking', number),
  reference: `R-${String(number).padStart(4, '0')}`,
});

/** Whether a unit's status comes from a booking. */
export const isTaken = ({ status }: Unit): boolean => status > UnitStatus.AVAILABLE;

/** The deposit that a booking needs from its sale on: 5 %, by transfer or as its first part. */
function paidDeposit({ unit, price }: Booking, number: number): Partial<Booking> {
  const Amount = Math.round(price * 0.05);
  return takesPartialDeposits(unit.project)
    ? { payments: [{ id: `p${number}01`, order: 1, values: { Amount } }] }
    : { values: { Deposit: Amount, DepositMode: '2' } };
}

/** A booking with all steps up to its unit's status: one step a week, the last one at `time`. */
export function bookingSoFar(
  unit: Unit,
  number: number,
  time: number,
  seller: Pick<Booking, 'agent' | 'agency'>,
): Booking {
  const by = seller.agent?.name ?? seller.agency?.name ?? '';
  const buyers = [{ Id: idOf('lead', 100_000 + number), ...buyerOf(number) }];
  const done = STEPS.filter(({ unitStatus }) => unitStatus <= unit.status);
  const requested = time - Math.max(done.length - 1, 0) * WEEK;
  const booking = newBooking(bookingKeys(number), unit, {
    ...seller,
    buyers,
    dates: { requested },
  });
  done.forEach(({ status, unitStatus, date }, i) => {
    booking.status = status;
    booking.dates[date] = requested + i * WEEK;
    booking.log.unshift({ unitStatus, action: Logged.APPROVED, by, time: requested + i * WEEK });
  });
  if (booking.status >= BookingStatus.SOLD) return { ...booking, ...paidDeposit(booking, number) };
  if (unit.status !== UnitStatus.PRE_RESERVED) return booking;
  const log = [{ unitStatus: UnitStatus.RESERVED, action: Logged.REQUEST, by, time }];
  return { ...booking, status: BookingStatus.PRE_RESERVED, subStatus: 2, log };
}

/** How many ongoing and completed bookings fill Ann's team up to 45 and 12, by project. */
const TEAM_SHARE: Record<number, [ongoing: number, completed: number]> = {
  1: [17, 6],
  2: [5, 3],
  4: [5, 2],
};

/** Which user has sold which unit. None of these waits for approval. */
function ownSales(project: Project, units: Unit[], people: People, roll: Dice): Map<Unit, Person> {
  const isDemo = project.organisation === 'DEMO';
  const first = project.number % 1000 === 1;
  const [ongoing, completed] = isDemo ? (TEAM_SHARE[project.number] ?? []) : first ? [2, 1] : [];
  if (!ongoing) return new Map();
  const team = people.shown.filter((one) => one.organisations.includes(project.organisation));
  const mixed = units
    .map((unit) => ({ unit, place: roll.roll() }))
    .sort((a, b) => a.place - b.place)
    .map(({ unit }) => unit)
    .filter(({ status }) => status !== UnitStatus.PRE_RESERVED);
  const chosen = [
    ...mixed.filter(({ status }) => status !== UnitStatus.STAMPED).slice(0, ongoing),
    ...mixed.filter(({ status }) => status === UnitStatus.STAMPED).slice(0, completed),
  ];
  return new Map(chosen.map((unit, i) => [unit, team[i % Math.min(team.length, 3)]!]));
}

/** A plain booking for each of these taken units. It has its unit's number. */
export function bulkBookings(project: Project, units: Unit[], people: People): Booking[] {
  const roll = dice(`${project.organisation}/bookings of ${project.number}`);
  const own = ownSales(project, units, people, roll);
  const colleagues = people.all
    .filter((one) => one.about === 'colleague' && project.organisation === 'DEMO')
    .slice(0, project.number === 1 ? 2 : undefined);
  const daysOnSale = Math.min(Math.max(-project.launch, 30), 400) - 21;
  return units.map((unit) => {
    const byColleague = colleagues.length && roll.roll() < 0.55;
    const agent = own.get(unit) ?? (byColleague ? roll.pick(colleagues) : undefined);
    // More of them lately, so that the short periods have sales too.
    const age = Math.floor(roll.roll() ** 2 * daysOnSale);
    const day = moment(-age, roll.whole(9, 18), roll.whole(0, 59));
    const seller = agent ? { agent } : { agency: roll.pick(AGENCIES) };
    return bookingSoFar(unit, numberOf('unit', unit.id), Math.min(day, Date.now() - HOUR), seller);
  });
}
