import type { Person } from './people';
import type { Discount } from './sales-rules';
import type { Unit } from './unit';
import { BOOKING_STATUSES, UnitStatus } from './unit-status';

/** The status of a booking. */
export const BookingStatus = {
  IN_PROGRESS: 1,
  PRE_RESERVED: 2,
  RESERVED: 441850000,
  SOLD: 441850001,
  SIGNED: 441850010,
  STAMPED: 441850020,
} as const;

/** One of the four steps of a booking's life. */
export interface Step {
  /** Its action code; "REQ", "APPROVE" or "REJECT" may precede it. */
  code: string;
  date: 'reserved' | 'sold' | 'signed' | 'stamped';
  status: number;
  unitStatus: number;
  /** The `SubStatus` while it waits for approval. */
  request: number;
  /** Its number in an approval card's answer. */
  answer: number;
  /** What buttons call it: "Approve sale". */
  noun: string;
}

const step = (
  code: string,
  date: Step['date'],
  noun: string,
  key: keyof typeof BookingStatus & keyof typeof UnitStatus,
  [request, answer]: [number, number],
): Step => ({
  code,
  date,
  noun,
  status: BookingStatus[key],
  unitStatus: UnitStatus[key],
  request,
  answer,
});

export const STEPS: Step[] = [
  step('RESERVE', 'reserved', 'reservation', 'RESERVED', [2, 1]),
  step('SOLD', 'sold', 'sale', 'SOLD', [3, 2]),
  step('SPASIGN', 'signed', 'signing', 'SIGNED', [4, 4]),
  step('SPASTAMP', 'stamped', 'stamping', 'STAMPED', [5, 5]),
];

/** Stands for a cancellation, both as `SubStatus` and as the unit status of a log entry. */
export const CANCELLATION = 1;
/** Kinds of log entries. */
export const Logged = { REQUEST: 1, DENIED: 2, APPROVED: 3 } as const;

/** A request, or the answer to one. */
export interface LogEntry {
  unitStatus: number;
  action: number;
  by: string;
  time: number;
  detail?: string;
}

/** A file that was uploaded or generated. */
export interface StoredDocument {
  id: string;
  /** Its extension, such as "pdf". */
  type: string;
  time: number;
  /** Who uploaded it; none for a generated one. */
  by?: string;
  /** The slot that it fills; none for the proof of a deposit. */
  template?: string;
  outdated?: boolean;
}

/** Values of configured fields, by field name. */
export type Values = Record<string, unknown>;

/** A part of a deposit. */
export interface Payment {
  id: string;
  order: number;
  values: Values;
  proof?: StoredDocument;
}

/** Another firm that sells for the organisation. */
export interface Agency {
  id: string;
  name: string;
}

export const AGENCIES: Agency[] = [
  'Lighthouse Agency',
  'Keystone Realty',
  'Blue Door Homes',
  'Meridian Partners',
].map((name, i) => ({ id: `M${i + 1}`, name }));

/** A unit that somebody has taken. Every reply about it is written from this record. */
export interface Booking {
  id: string;
  /** What the buyer knows it by: "R-0007". */
  reference: string;
  unit: Unit;
  /** Whose booking it is: the project's organisation, or for a unit of the marketplace the one that has booked it. */
  organisation: string;
  status: number;
  /** The request that waits for approval; 0 for none. */
  subStatus: number;
  /** None when an agency sold the unit alone, or a prospect reserved it. */
  agent?: Person;
  secondAgent?: Person;
  agency?: Agency;
  /** Who made it, if that was since the demo's start; perhaps a prospect. */
  madeBy?: Person;
  ballot?: { id: string; number: string };
  buyers: Values[];
  /** The unit's price that it started from, and that price's label. */
  listPrice: number;
  priceLabel: string;
  discounts: Discount[];
  /** All discounts together, a typed rest included. */
  discount: number;
  addons: { id: string; addon: string; option?: string; price: number }[];
  /** What the buyer pays. */
  price: number;
  dates: { requested: number } & Partial<Record<Step['date'], number>>;
  /** The configured fields, and those of a deposit that doesn't come in parts. */
  values: Values;
  payments: Payment[];
  online?: { sent?: number; paid?: number };
  /** Newest first, as are the reissues and the log. */
  documents: StoredDocument[];
  reissues: number[];
  log: LogEntry[];
  cancelled?: true;
  /** What sets a special case apart. */
  quirk?: 'no documents' | 'cancel only' | 'unnamed request';
}

/** A booking in progress at the unit's list price, with the given values over it. */
export const newBooking = (
  { id, reference }: Pick<Booking, 'id' | 'reference'>,
  unit: Unit,
  values: Partial<Booking>,
): Booking => ({
  id,
  reference,
  unit,
  organisation: unit.project.organisation,
  status: BookingStatus.IN_PROGRESS,
  subStatus: 0,
  buyers: [],
  listPrice: unit.price,
  priceLabel: 'List price',
  discounts: [],
  discount: 0,
  addons: [],
  price: unit.price,
  dates: { requested: Date.now() },
  values: {},
  payments: [],
  documents: [],
  reissues: [],
  log: [],
  ...values,
});

/** The name of a booking status. */
export const statusName = (status: number): string =>
  BOOKING_STATUSES.find(({ Id }) => Id === String(status))?.Name ?? '';

/** The step that comes next; none after the last. */
export const nextStep = ({ status }: Booking) => STEPS.find((one) => one.status > status);

/** The step that waits for approval. */
export const pendingStep = ({ subStatus }: Booking) =>
  STEPS.find(({ request }) => request === subStatus);

/** When something last happened to it. */
export const lastChange = ({ log, dates }: Booking): number => log[0]?.time ?? dates.requested;

/** A booking from "sold" on. */
export type Sale = Booking & { dates: { sold: number } };

export const isSale = (booking: Booking): booking is Sale =>
  booking.status >= BookingStatus.SOLD && booking.dates.sold !== undefined;
