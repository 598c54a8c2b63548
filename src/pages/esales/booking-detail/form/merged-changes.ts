import { sameData } from '#core/functions/same-data';

/** A value of the form: as the user has it now, and as the form showed it when it was filled. */
export interface UserVersions {
  entered: unknown;
  shown: unknown;
}

/** The same value as it was stored when the form was filled, and as it is now. */
export interface StoredVersions {
  before: unknown;
  now: unknown;
}

type Nested = Record<string, unknown>;

/** The stored value where somebody else has changed it and the user hasn't; else the user's. */
export function latestChange(
  { entered, shown }: UserVersions,
  { before, now }: StoredVersions,
): unknown {
  return !sameData(before, now) && sameData(entered, shown) ? now : entered;
}

/**
 * `latestChange` for each value inside of records and lists. If a record is now about something else, or the entries of
 * a list have moved, it is kept or replaced as a whole: otherwise one buyer would get another's phone, or be in the
 * list twice.
 */
export function mergeChanges(user: UserVersions, stored: StoredVersions): unknown {
  const { entered, shown } = user;
  const { before, now } = stored;
  const versions = [entered, shown, before, now];
  if (isOneSided(versions)) return latestChange(user, stored);
  if (areGrownLists(versions)) return mergeLists(versions);
  if (!areSameRecord(versions)) return entered;

  const names = Object.keys({ ...(entered as Nested), ...(now as Nested) });
  return Object.fromEntries(names.map((name) => [name, mergeAt(name, versions)]));
}

/** The entries that were there from the start, then those that others have added, then the user's new ones. */
function mergeLists(versions: readonly unknown[][]): unknown[] {
  const [entered = [], shown = [], , now = []] = versions;
  const added = now.slice(shown.length);
  const own = entered.slice(shown.length);
  for (const stored of added) {
    const place = own.findIndex((entry) => isSaved(entry, stored));
    if (place >= 0) own.splice(place, 1);
  }
  return [...shown.map((_, place) => mergeAt(place, versions)), ...added, ...own];
}

function mergeAt(name: string | number, versions: readonly unknown[]): unknown {
  const [entered, shown, before, now] = versions.map((one) => (one as Nested)[name]);
  return mergeChanges({ entered, shown }, { before, now });
}

function isOneSided([entered, shown, before, now]: readonly unknown[]): boolean {
  return sameData(entered, shown) || sameData(before, now);
}

/** Whether a stored entry is a new one of the user: then that was saved, though no reply came. */
function isSaved(entry: unknown, stored: unknown): boolean {
  const { DocumentId: document } = (entry ?? {}) as Nested;
  if (document) return document === (stored as Nested | null)?.['DocumentId'];
  if (typeof entry !== 'object' || !entry) return String(entry) === String(stored);
  return Object.entries(entry).every(([name, value]) => isSaved(value, (stored as Nested)?.[name]));
}

function areSameRecord(versions: readonly unknown[]): boolean {
  const idOf = (one: unknown) => (one as Nested)['Id'];
  return versions.every(
    (one) =>
      typeof one === 'object' && one && !Array.isArray(one) && idOf(one) === idOf(versions[0]),
  );
}

function areGrownLists(versions: readonly unknown[]): versions is unknown[][] {
  if (!versions.every((one): one is unknown[] => Array.isArray(one))) return false;
  const [entered = 0, shown = 0, before, now = 0] = versions.map(({ length }) => length);
  const places = Array.from({ length: shown }, (_, place) => versions.map((list) => list[place]));
  const haveMoved = !places.every((entries) => isOneSided(entries) || areSameRecord(entries));
  return shown === before && entered >= shown && now >= shown && !haveMoved;
}
