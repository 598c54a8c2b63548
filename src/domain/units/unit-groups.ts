import { ResponseCode } from '#core/constants/response-code';
import { answered, hasCode } from '#core/functions/reply-codes';
import { sameData } from '#core/functions/same-data';
import type { UnitGroup, UnitListReply } from './records/unit-requests';

/** The default order of units. */
export const DEFAULT_UNIT_SORT = { Field: '1', Order: '1' } as const;

/** What a reply lists, and how many units match over all pages. Throws for a refusal. */
export function listedUnits(reply: UnitListReply): { groups: UnitGroup[]; total: number } {
  if (hasCode(reply, ResponseCode.ZERO_STATE)) return { groups: [], total: 0 };
  const { UnitList, TotalCount } = answered(reply);
  return { groups: UnitList ?? [], total: TotalCount ?? 0 };
}

/**
 * Appends a page, group by group in their order. A unit that has moved onto that page in the meantime stays where it
 * is.
 */
export function appendPage(
  existing: readonly UnitGroup[],
  page: readonly UnitGroup[],
): UnitGroup[] {
  const known = new Set(existing.flatMap(({ Units }) => Units ?? []).map(({ Id }) => Id));
  const joined = existing.map((group, index) => {
    const added = page[index]?.Units?.filter(({ Id }) => !known.has(Id)) ?? [];
    return added.length ? { ...group, Units: [...(group.Units ?? []), ...added] } : group;
  });
  return [...joined, ...page.slice(existing.length)];
}

/** The new groups with the old record of each unit that hasn't changed, so that its card isn't redrawn. */
export function keepUnchangedUnits(
  existing: readonly UnitGroup[],
  fresh: readonly UnitGroup[],
): UnitGroup[] {
  const before = new Map(
    existing.flatMap(({ Units }) => Units ?? []).map((unit) => [unit.Id, unit]),
  );
  return fresh.map((group) => ({
    ...group,
    Units: group.Units?.map((unit) => {
      const old = before.get(unit.Id);
      return old && sameData(old, unit) ? old : unit;
    }),
  }));
}
