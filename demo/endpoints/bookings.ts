import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { flag, id, oneOf, optional, recordOf, text } from '../contract/kinds';
import type { Booking } from '../records/booking';
import { bookFormConfig, bookableAddons } from '../records/booking-form';
import { mayOpen } from '../records/bookings';
import { dayAndTime } from '../records/calendar';
import { type Lead, digitsOf } from '../records/lead';
import type { Unit } from '../records/unit';
import { UnitStatus } from '../records/unit-status';
import { refuse } from './account-rules';
import { maybeText, withLiveBooking } from './booking-access';
import { buttonsOf } from './booking-buttons';
import { bookingRecord, historyOf, slotsOf } from './booking-record';
import { NOT_ALLOWED } from './rights';
import { unitDetails } from './unit-record';

export const NO_UNIT = 'This unit is not there any more.';

const notReleased = ({ name }: Unit) => ({
  Code: '203',
  Message: `${name} is not released.`,
  CustomMessages: [{ Title: 'Not released', Body: `${name} is not released. Release it?` }],
});

/** Why this user can't start a booking of the unit; nothing when they can. */
export function bookingRefusal(unit: Unit, { session }: Call): Reply | undefined {
  if (unit.status === UnitStatus.NOT_RELEASED) return notReleased(unit);
  if (unit.bookingRefusal) return refuse(unit.bookingRefusal);
  if (unit.hold && unit.hold.agent !== session.person.agent) {
    const holder = session.prospect ? 'somebody else' : unit.hold.agentName;
    return refuse(`${unit.name} is on hold for ${holder}.`);
  }
  if (unit.status === UnitStatus.AVAILABLE || unit.hold) return undefined;
  return refuse(`${unit.name} is not available any more.`);
}

/** A unit as the booking screens get it. */
export function unitDetail(unit: Unit, { world, session: { person } }: Call) {
  const details = unitDetails(unit, person, world.units.heldBy(person).length);
  const Fields = details.Fields.filter(({ FieldName }) => FieldName !== 'PriceLine1');
  return { ...details, Fields, PropertyId: unit.project.id };
}

const detailsOf = (unit: Unit, booking: Booking | undefined, call: Call): Reply => ({
  BookingDetails: booking ? bookingRecord(booking, call.session) : null,
  UnitDetail: unitDetail(unit, call),
  BookingHistory: booking ? historyOf(booking) : [],
  Documents: slotsOf(booking, call.session),
  Addons: { AllowSpecifyPrice: true, PreAssigned: [], Addons: bookableAddons(unit.project) },
  Buttons: buttonsOf(booking, call.session),
  SearchDetails: booking && {
    BookingId: booking.reference,
    Buyer1Email: booking.buyers[0]?.['Email'] ?? '',
    StatusInfo: '',
  },
});

function matches({ name, email, mobile }: Lead, keyword: string): boolean {
  const wanted = keyword.trim().toLowerCase();
  if (/^[+\d ]+$/.test(wanted)) return digitsOf(mobile).includes(digitsOf(wanted));
  return `${name} ${email}`.toLowerCase().includes(wanted);
}

/** What the booking screens read: a unit with its booking, the form's settings, and whom it may name. */
export const bookings = {
  GetBookingDetails: signedIn(
    { UnitId: maybeText, BookingId: maybeText, BallotId: maybeText },
    ({ UnitId, BookingId }, call) => {
      if (BookingId)
        return withLiveBooking(BookingId, call, (found) => detailsOf(found.unit, found, call));
      // A prospect opens a reservation by its id.
      if (call.session.prospect) return NOT_ALLOWED;
      const unit = call.world.unit(UnitId, call.session);
      if (!unit) return refuse(NO_UNIT);
      const booking = call.world.bookings.ofUnit(unit);
      if (booking && mayOpen(booking, call.session)) return detailsOf(unit, booking, call);
      return bookingRefusal(unit, call) ?? detailsOf(unit, undefined, call);
    },
  ),
  getBookingFormSetting: signedIn(
    { PropertyId: id, IsMarketplace: optional(flag) },
    ({ PropertyId }, { world, session }) => {
      const project = world.project(PropertyId, session);
      return project ? { BookFormConfig: bookFormConfig(project) } : refuse('No such project.');
    },
  ),
  GetBookingSalesRep: signedIn(
    { BookingId: maybeText, UnitInterestId: maybeText },
    ({ BookingId }, { world, session }) => {
      if (session.prospect) return NOT_ALLOWED;
      const { person, organisation } = session;
      const stored = world.bookings.find(BookingId ?? '', session);
      const team = world.people.all.find(
        (one) => one !== person && one.team.includes(person.agent),
      );
      const colleagues = world.teamOf({ ...session, person: team ?? person });
      const all = [
        person,
        ...world.teamOf(session),
        ...colleagues,
        stored?.agent,
        stored?.secondAgent,
      ];
      return {
        AgentLists: [...new Set(all)].flatMap((one) =>
          one?.organisations.includes(organisation.code)
            ? { Id: one.agent, FullName: one.name }
            : [],
        ),
      };
    },
  ),
  GetBuyerSearchResult: signedIn(
    { Module: oneOf(1), Section: oneOf(0, 1, 2, 3), Keyword: text, PropertyId: id },
    ({ Keyword, PropertyId }, { world, session }) => {
      const leads = world.leadsOf(session.organisation);
      const found = leads.seenBy(session.person).filter((lead) => matches(lead, Keyword));
      // Each person once, by the record in this project where there is one.
      const standsFor = (lead: Lead) => {
        const records = leads.recordsOf(lead).filter((one) => found.includes(one));
        return records.find(({ project }) => project?.id === PropertyId) ?? records[0];
      };
      return {
        SearchResult: found
          .filter((lead) => !session.prospect && lead === standsFor(lead))
          .map((lead) => ({
            Id: lead.id,
            Name: lead.name,
            Mobile: lead.mobile,
            Email: lead.email,
            IsRepeatBuyer: Number(lead.repeatBuyer ?? false),
          })),
      };
    },
  ),
  GetProspectForAssignById: signedIn(
    { Type: oneOf(1), PropertyId: id, BuyerId: id, BuyerNo: oneOf(1, 2, 3) },
    ({ BuyerId }, { world, session }) => {
      const lead = world.leadsOf(session.organisation).find(BuyerId);
      if (!lead || session.prospect) return refuse('This buyer is not there any more.');
      const { name: Name, mobile: Mobile, email: Email, repeatBuyer = false } = lead;
      const values = { Id: lead.id, Name, Mobile, Email, ...lead.fields, RepeatBuyer: repeatBuyer };
      return { SelectedBuyer: Object.entries(values).map(([Field, Value]) => ({ Field, Value })) };
    },
  ),
  BookingSearch: signedIn(
    { SearchOption: recordOf({ BookingId: text, Email: text }) },
    ({ SearchOption: { BookingId, Email } }, { world, session }) => {
      const same = (a: unknown, b: string) => String(a).toLowerCase() === b.trim().toLowerCase();
      const found = [...world.projects.values()]
        .flatMap((project) => world.bookings.of(project))
        .filter((one) => mayOpen(one, session))
        .find((one) => same(one.reference, BookingId) && same(one.buyers[0]?.['Email'], Email));
      return found
        ? { BookingId: found.id }
        : refuse('No reservation has this booking ID and e-mail address.');
    },
  ),
  GetBookingLog: signedIn({ BookingId: id }, ({ BookingId }, { world, session }) => {
    const booking = world.bookings.find(BookingId, session);
    if (!booking || session.prospect) return refuse('This booking is not there any more.');
    return {
      BookingAuditLogs: booking.log.map(({ unitStatus, action, by, time, detail = '' }) => ({
        UnitStatus: unitStatus,
        StatusAction: action,
        AgentName: by,
        CreatedOn: dayAndTime(time),
        Detail: detail,
      })),
    };
  }),
};
