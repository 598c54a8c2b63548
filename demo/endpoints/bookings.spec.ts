import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { faultsOf } from '../contract/kinds';
import { BookingStatus, isSale } from '../records/booking';
import { isTaken } from '../records/booking-bulk';
import { idOf } from '../records/chance';
import type { Unit } from '../records/unit';
import { UnitStatus } from '../records/unit-status';
import { World } from '../records/world';
import { endpointOf } from '.';

interface Answer {
  Code?: string;
  Count: number;
  BookingData: { BookingId: string; SubStatus: number }[];
  BookingDetails: { Id: string } & Record<string, unknown>;
  BookingHistory: { SubTitle: string; Point: number }[];
  Buttons: { View: { Type: string }[] };
  Documents: { Id: string; DefaultDocId: string | null; IsOutdated: boolean }[];
  Document: { Id: string };
}

let world: World;
let pushed: Unit[];
beforeEach(() => {
  pushed = [];
  const events = new EventEmitter<{ unit: [Unit] }>();
  world = new World(events);
  events.on('unit', (unit) => pushed.push(unit));
});
afterEach(() => world.close());

const sessionOf = (user: string) => ({
  person: world.people.byName(`${user}@demo.test`),
  organisation: world.organisations.get('DEMO')!,
  prospect: false,
});

function ask(name: string, body: Record<string, unknown>, user = 'ann'): Answer {
  const endpoint = endpointOf(name)!;
  expect(faultsOf(endpoint.fields, body)).toEqual([]);
  const call = { world, session: sessionOf(user), bearer: '', language: 0 };
  return endpoint.answer(body as never, call) as unknown as Answer;
}

const harbour = () => world.projects.get(idOf('project', 1))!;
const unitNamed = (name: string) => world.units.of(harbour()).find((unit) => unit.name === name)!;
const details = (BookingId: string, user?: string) => ask('GetBookingDetails', { BookingId }, user);

const info = (unit: Unit, ActionCode: string, more = {}) => ({
  BookingInfo: {
    ActionCode,
    PropertyId: unit.project.id,
    Unitid: unit.id,
    Price: 900,
    Discount: 0,
    Buyers: [{ Name: 'Ida Ng', BirthDate: '1990-3-5', Index: 1 }],
    ...more,
  },
});

describe('the bookings at the start', () => {
  it('have the units that notices name', () => {
    const session = sessionOf('ann');
    const opening = world.noticesOf(session).filter(({ param }) => param.includes('BookingId'));
    expect(opening).not.toEqual([]);
    for (const { text, param } of opening) {
      const { BookingId } = JSON.parse(param.replaceAll("'", '"')) as { BookingId: string };
      expect(text).toContain(world.bookings.find(BookingId, session)?.unit.name);
    }
  });

  it('has one for every taken unit, and the team’s expected counts', () => {
    for (const project of world.projects.values()) {
      const booked = world.bookings.of(project).map(({ unit }) => unit);
      const taken = world.units.of(project).filter(isTaken);
      expect(new Set(booked.filter(isTaken))).toEqual(new Set(taken));
    }
    const count = (ListType: number) => ask('GetTransactionsList', { ListType, Filter: {} }).Count;
    expect([count(1), count(2)]).toEqual([45, 12]);
    const waiting = ask('getbookingapprovalrequests', {}).BookingData;
    expect(waiting.map(({ SubStatus }) => SubStatus).sort()).toEqual([0, 1, 2, 3, 4, 5]);

    const sales = world.bookings.of(harbour()).filter(isSale);
    const kinds = (values: unknown[]) => new Set(values.filter(Boolean)).size;
    expect(kinds(sales.map(({ unit }) => unit.building))).toBe(7);
    expect(kinds(sales.map(({ agent }) => agent))).toBe(5);
    expect(kinds(sales.map(({ agency }) => agency))).toBe(4);
  });

  it.each([
    [2, 'APPROVERESERVE REJECTRESERVE CANCELPRERESERVE', 'CANCELPRERESERVE'],
    [3, 'APPROVESOLD REJECTSOLD CANCELPRERESERVE', 'CANCELPRERESERVE'],
    [7, 'SOLD CANCEL', 'REQSOLD REQCANCEL'],
    [9, 'APPROVECANCEL REJECTCANCEL', ''],
    [10, 'SPASTAMP CANCEL', 'REQSPASTAMP'],
    [11, '', ''],
    [15, 'REQCANCEL', 'REQCANCEL'],
    [17, 'APPROVESPASIGN REJECTSPASIGN', ''],
  ])('offers the buttons of booking %i by role', (number, manager, agent) => {
    const offered = (user: string) =>
      details(idOf('booking', number), user).Buttons.View.map(({ Type }) => Type);
    expect([offered('ann').join(' '), offered('ben').join(' ')]).toEqual([manager, agent]);
  });
});

describe('the life of a booking', () => {
  it('moves the unit at each step, once, and frees it at the end', () => {
    const unit = unitNamed('#08-01');
    ask('RequestBooking', info(unit, 'REQSOLD'), 'ben');
    expect(unit.status).toBe(UnitStatus.PRE_RESERVED);
    expect(ask('RequestBooking', info(unit, 'RESERVE')).Code).toBe('1');
    const BookingId = ask('GetBookingDetails', { UnitId: unit.id }).BookingDetails.Id;
    const step = (body: object, user?: string) =>
      ask('approvebookingrequest', { BookingId, ...body }, user).Code;

    expect(step({ Status: 2 }, 'ben')).toBe('1');
    expect([step({ Status: 2 }), step({ Status: 2 })]).toEqual([undefined, '1']);
    step({ ActionCode: 'REQSPASIGN' }, 'ben');
    step({ ActionCode: 'REJECTSPASIGN', RejectReason: 'A page is missing' });
    ask('CancelApprovedBooking', { BookingId, CancelReasonId: 1 }, 'ben');
    expect(details(BookingId).BookingDetails).toMatchObject({
      Status: BookingStatus.SOLD,
      SubStatus: 1,
    });
    expect(unit.status).toBe(UnitStatus.SOLD);
    const cancellation = () => details(BookingId).BookingHistory[3];
    expect(cancellation()).toMatchObject({ SubTitle: 'Waits for approval' });
    ask('approvecancelrequest', { BookingId, Status: 441850001, RejectReason: 'Paid already' });
    expect(cancellation()).toMatchObject({ SubTitle: 'Paid already', Point: 4 });

    ask('CancelApprovedBooking', { BookingId, CancelReasonId: 1 }, 'ben');
    ask('approvecancelrequest', { BookingId, Status: 1 });
    expect(unit.status).toBe(UnitStatus.AVAILABLE);
    expect(details(BookingId).Code).toBe('1');
    expect(pushed).toEqual(Array(8).fill(unit));
  });

  it('shows what was booked on the marketplace like other bookings', () => {
    const units = world.listings.flatMap((project) => world.units.of(project));
    const unit = units.find(({ status }) => status === UnitStatus.AVAILABLE)!;
    ask('RequestBooking', info(unit, 'REQSOLD'), 'ben');
    const BookingId = world.bookings.ofUnit(unit)!.id;
    expect(details(BookingId).BookingDetails.Id).toBe(BookingId);
    const listed = ['ben', 'ann', 'cara'].filter((user) =>
      ask('GetTransactionsList', { Filter: {} }, user).BookingData.some(
        (row) => row.BookingId === BookingId,
      ),
    );
    expect(listed).toEqual(['ben', 'ann']);
    const elsewhere = { ...sessionOf('ann'), organisation: world.organisations.get('MINI')! };
    expect(world.bookings.find(BookingId, elsewhere)).toBeUndefined();
    const theirs = units.find(isTaken)!;
    expect(ask('GetBookingDetails', { UnitId: theirs.id }).BookingDetails).toBeUndefined();
  });

  it('keeps what was sent and uploaded, and outdates generated documents at a change', () => {
    const unit = unitNamed('#06-02');
    const PropertyId = unit.project.id;
    const File = { name: 'a.jpg', type: 'image/jpeg', bytes: Buffer.from('a') };
    const card = ask('UploadBookingDoc', {
      TemplateId: 'identity',
      File,
      ReferenceId: 'r',
      PropertyId,
    });
    const proof = ask('UploadDepositDoc', { Id: '0', File, PropertyId }).Document;
    const Deposits = [{ Amount: 50, OrderNo: 1, PaymentDoc: { DocumentId: `${proof.Id}.jpg` } }];
    ask('RequestBooking', info(unit, 'RESERVE', { ReferenceId: 'r', Deposits, purpose: 2 }));
    expect(unit.hold).toBeUndefined();

    const BookingId = world.bookings.ofUnit(unit)!.id;
    ask('GenerateBookingDoc', { BookingId, TemplateId: 'receipt' });
    ask('UpdateBooking', info(unit, 'UPDATE', { BookingId, Deposits, purpose: 1, Price: 800 }));
    const { BookingDetails, Documents } = details(BookingId);
    expect(BookingDetails).toMatchObject({
      TransactionPrice: 800,
      Purpose: 1,
      Buyers: [{ BirthDate: '1990-03-05T00:00:00' }],
      Payments: [{ Amount: 50, PaymentDoc: { Title: proof.Id } }],
    });
    expect(Documents.slice(0, 2)).toMatchObject([
      { DefaultDocId: card.Document.Id, IsOutdated: false },
      { IsOutdated: true },
    ]);
  });
});
