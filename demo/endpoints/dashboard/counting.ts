/** A part of a whole in whole percent; 0 of nothing. */
export const percent = (part: number, whole: number): number =>
  whole ? Math.round((100 * part) / whole) : 0;

/** By how many percent a figure has changed; anything is 100 % more than nothing. */
export const trend = (now: number, before: number): number =>
  before ? percent(now - before, before) : Math.sign(now) * 100;

export const total = (numbers: number[]): number => numbers.reduce((sum, one) => sum + one, 0);

/** 0 for no numbers. */
export const mean = (numbers: number[]): number => total(numbers) / (numbers.length || 1);

/** "1 lead", "5 leads" */
export const counted = (count: number, noun: string): string =>
  `${count} ${noun}${count === 1 ? '' : 's'}`;

/** The items by a key, in the order in which the keys first occur. */
export function groupsOf<T, K>(items: T[], keyOf: (item: T) => K): [key: K, items: T[]][] {
  const groups = new Map<K, T[]>();
  for (const item of items) {
    const key = keyOf(item);
    if (!groups.has(key)) groups.set(key, []);
    groups.get(key)?.push(item);
  }
  return [...groups];
}

/** The same, the largest group first. */
export const largestGroups = <T, K>(items: T[], keyOf: (item: T) => K): [K, T[]][] =>
  groupsOf(items, keyOf).sort(([, a], [, b]) => b.length - a.length);

/** The tags of a ranking's row. */
export const tagsOf = (isUser: boolean): string[] => (isUser ? ['you'] : []);
