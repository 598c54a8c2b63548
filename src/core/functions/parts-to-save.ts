import { isNested, sameData, sameMeaning } from './same-data';

/**
 * An edited record as the user and the others have it. Each part is a value that only makes sense as a whole, such as a
 * price with its discounts.
 */
export interface RecordVersions<Parts extends object> {
  /** What the user has in the form. */
  entered: Parts;
  /** What the form showed at first, with its presets. */
  shown: Parts;
  /** What was stored then. */
  before: Parts;
  /** What is stored now. */
  now: Parts;
  /** What the user had in the form at earlier tries to save it, which may have succeeded without a reply. */
  sent?: readonly Parts[];
}

/**
 * The `shown` of a form that only knows which parts the user has changed. The others count as unchanged, even if a box
 * reports its value in another format.
 */
export function shownParts<Parts extends object>(
  changed: readonly (keyof Parts)[],
  { entered, before }: Pick<RecordVersions<Parts>, 'entered' | 'before'>,
): Parts {
  const parts = { ...entered };
  for (const name of changed) parts[name] = before[name];
  return parts;
}

/** Whose version of a part is saved. */
export type Keeper = 'mine' | 'theirs';

/**
 * The parts to save: the user's, but for those that only others have changed. Where both have changed a part, it asks
 * whose to keep, and resolves with nothing if the user doesn't say.
 */
export async function partsToSave<Parts extends object>(
  { entered, shown, before, now, sent = [] }: RecordVersions<Parts>,
  ask: (part: keyof Parts) => Promise<Keeper | undefined>,
): Promise<Parts | undefined> {
  const parts = { ...entered };
  for (const name of Object.keys({ ...before, ...now }) as (keyof Parts)[]) {
    const stored = now[name];
    if (sameData(stored, before[name])) continue;
    // What the user has sent may be stored, even if they have taken it back since.
    const mine = [entered, ...sent].map((parts) => parts[name]);
    const isUntouched = mine.every((value) => sameData(value, shown[name]));
    const isKnown = sameMeaning(stored, before[name]) || mine.some((value) => holds(stored, value));
    const keeper = isUntouched ? 'theirs' : isKnown ? 'mine' : await ask(name);
    if (!keeper) return undefined;
    if (keeper === 'theirs') parts[name] = stored;
  }
  return parts;
}

/** Whether this is stored as it was sent. The service adds ids on the way. */
function holds(stored: unknown, sent: unknown): boolean {
  if (!isNested(sent) || !isNested(stored)) return sameMeaning(stored, sent);
  const isAdded = (name: string) => /id$/i.test(name) && !(name in sent);
  return Object.keys({ ...stored, ...sent }).every(
    (name) => isAdded(name) || holds(stored[name], sent[name]),
  );
}
