import { signedIn } from '../contract/endpoint';
import { id, nullable, optional } from '../contract/kinds';
import { idOf, numberOf } from '../records/chance';
import type { Unit } from '../records/unit';
import { UnitStatus } from '../records/unit-status';
import { refuse } from './account-rules';
import { unitDetails } from './unit-record';

const maybeId = optional(nullable(id));

const WITHOUT_BOOKING: number[] = [UnitStatus.AVAILABLE, UnitStatus.ON_HOLD];

/** A taken unit has a booking, which bears the unit's number. */
const bookingOf = (unit: Unit) =>
  WITHOUT_BOOKING.includes(unit.status)
    ? null
    : { Id: idOf('booking', numberOf('unit', unit.id)), PropertyId: unit.project.id };

const notReleased = ({ name }: Unit) => ({
  Code: '203',
  Message: `${name} is not released.`,
  CustomMessages: [{ Title: 'Not released', Body: `${name} is not released. Release it?` }],
});

/** The way from a unit to its booking. */
export const bookings = {
  GetBookingDetails: signedIn(
    { UnitId: maybeId, BookingId: maybeId, BallotId: maybeId },
    ({ UnitId }, { world, session }) => {
      const { person } = session;
      const unit = world.unit(UnitId, session);
      if (!unit) return refuse('This unit is not there any more.');
      if (unit.status === UnitStatus.NOT_RELEASED) return notReleased(unit);
      if (unit.bookingRefusal) return refuse(unit.bookingRefusal);
      if (unit.hold && unit.hold.agent !== person.agent)
        return refuse(`${unit.name} is on hold for ${unit.hold.agentName}.`);
      const details = unitDetails(unit, person, world.units.heldBy(person).length);
      return {
        BookingDetails: bookingOf(unit),
        UnitDetail: { ...details, PropertyId: unit.project.id },
      };
    },
  ),
};
