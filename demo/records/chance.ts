const KINDS = [
  'organisation',
  'agent',
  'project',
  'unit',
  'lead',
  'task',
  'booking',
  'ballot',
  'interest',
  'plan',
  'file',
  'notice',
  'report',
  'setting',
] as const;

/** The kinds of records with an id. */
export type IdKind = (typeof KINDS)[number];

/** The id of the n-th record of a kind: the same on every start. */
export const idOf = (kind: IdKind, n: number): string =>
  `00000000-0000-4000-${(0x8001 + KINDS.indexOf(kind)).toString(16)}-${n.toString(16).padStart(12, '0')}`;

/** The number inside an id, or NaN when it isn't one of that kind. */
export const numberOf = (kind: IdKind, id: string): number =>
  id.startsWith(idOf(kind, 0).slice(0, 24)) ? parseInt(id.slice(24), 16) : NaN;

/** Random numbers that are the same on every start. */
export interface Dice {
  /** From 0 up to, but not including, 1. */
  roll(): number;
  /** A whole number, both ends included. */
  whole(from: number, to: number): number;
  pick<T>(list: readonly T[]): T;
}

/** Seed each table with its own name, so that a new row in one leaves the others alone. */
export function dice(seed: string): Dice {
  let state = [...seed].reduce(
    (h, c) => Math.imul(h ^ c.charCodeAt(0), 16777619) >>> 0,
    2166136261,
  );
  const roll = () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  const whole = (from: number, to: number) => from + Math.floor(roll() * (to - from + 1));
  return { roll, whole, pick: (list) => list[whole(0, list.length - 1)] as (typeof list)[number] };
}
