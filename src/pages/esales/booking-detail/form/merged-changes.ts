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
  if (isOneSided(versions) || !(areSameRecord(versions) || areGrownLists(versions)))
    return isSavedEntry(entered, now) ? now : latestChange(user, stored);

  const valuesOf = (name: string) => versions.map((one) => (one as Nested)[name]);
  const merged = Object.keys({ ...(entered as Nested), ...(now as Nested) }).map((name) => {
    const [entered, shown, before, now] = valuesOf(name);
    return [name, mergeChanges({ entered, shown }, { before, now })] as const;
  });
  return Array.isArray(entered) ? merged.map(([, value]) => value) : Object.fromEntries(merged);
}

function isOneSided([entered, shown, before, now]: readonly unknown[]): boolean {
  return sameData(entered, shown) || sameData(before, now);
}

/** Whether the service has only added an id to the user's new entry: then it was saved, though no reply came. */
function isSavedEntry(entered: unknown, now: unknown): boolean {
  return sameData({ Id: (now as Nested | null | undefined)?.['Id'], ...(entered as Nested) }, now);
}

function areSameRecord(versions: readonly unknown[]): boolean {
  const idOf = (one: unknown) => (one as Nested)['Id'];
  return versions.every(
    (one) =>
      typeof one === 'object' && one && !Array.isArray(one) && idOf(one) === idOf(versions[0]),
  );
}

function areGrownLists(versions: readonly unknown[]): boolean {
  if (!versions.every((one): one is unknown[] => Array.isArray(one))) return false;
  const [entered = 0, shown = 0, before, now = 0] = versions.map(({ length }) => length);
  const places = Array.from({ length: shown }, (_, place) => versions.map((list) => list[place]));
  const haveMoved = !places.every((entries) => isOneSided(entries) || areSameRecord(entries));
  return shown === before && entered >= shown && now >= shown && !haveMoved;
}
