import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { Lead, LeadGroup } from '#domain/leads/lead';

/** This many cards are higher than any window. */
const FILLS_A_WINDOW = 60;

/** A group of the list or a lane of the board, whose leads are always a list. */
export interface LoadedGroup extends LeadGroup {
  readonly Leads: readonly Lead[];
}

/** The groups of a reply, in which any list may be missing. */
export function groupsOf(lists: readonly LeadGroup[] | null | undefined): LoadedGroup[] {
  return (lists ?? []).map((group) => ({ ...group, Leads: group.Leads ?? [] }));
}

/**
 * Appends a further page: each group gets the leads of the page's group in the same position, and keeps its title and
 * count. A lead that has moved onto the next page or into another group in the meantime isn't repeated.
 */
export function withPage(
  existing: readonly LoadedGroup[],
  page: readonly LoadedGroup[],
): readonly LoadedGroup[] {
  if (!existing.length) return page;
  const known = new Set(existing.flatMap(({ Leads }) => Leads).map(({ Id }) => Id));
  return existing.map((group, position) => {
    const more = page[position]?.Leads.filter(({ Id }) => !known.has(Id)) ?? [];
    return more.length ? { ...group, Leads: [...group.Leads, ...more] } : group;
  });
}

/**
 * The list that must grow before another page is loaded without scrolling: in a long list, the last group. When only
 * the groups above it grow, the browser keeps the end in view, and all their pages would be loaded one after the other.
 */
export function endOf(groups: readonly LoadedGroup[]): readonly unknown[] {
  const count = groups.reduce((sum, { Leads }) => sum + Leads.length, 0);
  return count < FILLS_A_WINDOW ? groups : (groups.at(-1)?.Leads ?? []);
}

/** Replaces the older record of a lead, wherever it is. */
export function withLead(groups: readonly LoadedGroup[], lead: Lead): readonly LoadedGroup[] {
  const isOld = ({ Id }: Lead) => sameId(Id, lead.Id);
  return groups.map((group) =>
    group.Leads.some(isOld)
      ? { ...group, Leads: group.Leads.map((existing) => (isOld(existing) ? lead : existing)) }
      : group,
  );
}

/** `withLead` for the lanes of the board: a lead that is in another stage by now goes to the top of that lane. */
export function inItsLane(lanes: readonly LoadedGroup[], lead: Lead): readonly LoadedGroup[] {
  const old = lanes.find(({ Leads }) => Leads.some(({ Id }) => sameId(Id, lead.Id)));
  const own = lanes.find(({ Key }) => sameId(Key, lead.StageId));
  if (!old || !own || old === own) return withLead(lanes, lead);
  return withoutLead(lanes, lead.Id).map((lane) =>
    lane.Key === own.Key ? { ...lane, Leads: [lead, ...lane.Leads], Count: lane.Count + 1 } : lane,
  );
}

/** Takes a lead out of its group, which counts one less. */
export function withoutLead(groups: readonly LoadedGroup[], id: Id): readonly LoadedGroup[] {
  return groups.map((group) => {
    const Leads = group.Leads.filter((existing) => !sameId(existing.Id, id));
    return Leads.length < group.Leads.length ? { ...group, Leads, Count: group.Count - 1 } : group;
  });
}
