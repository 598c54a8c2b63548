/** Random numbers that are always the same for the same seed. */
export interface Dice {
  /** From 0 up to, but not including, 1. */
  roll(): number;
  between(low: number, high: number): number;
  /** A whole number, both ends included. */
  whole(low: number, high: number): number;
  pick<T>(list: readonly T[]): T;
  /** True in `share` of all cases. */
  chance(share: number): boolean;
}

/** Random numbers that depend on the seed alone. */
export function dice(seed: number): Dice {
  let state = Math.imul(seed + 1, 0x9e3779b1) >>> 0;
  const roll = () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let t = Math.imul(state ^ (state >>> 15), state | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  return {
    roll,
    between: (low, high) => low + (high - low) * roll(),
    whole: (low, high) => Math.floor(low + (high - low + 1) * roll()),
    pick: <T>(list: readonly T[]) => list[Math.floor(roll() * list.length)] as T,
    chance: (share) => roll() < share,
  };
}

/** The number that stands for a text. */
export const seedOf = (text: string): number =>
  [...text].reduce((sum, c) => Math.imul(sum ^ c.charCodeAt(0), 16777619) >>> 0, 2166136261);

/** `count` things, each made from its position. */
export const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => make(i));
