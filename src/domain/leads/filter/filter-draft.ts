import type { Id } from '#core/models/id';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { SelectionItem } from '#core/models/selection-item';
import { chipLists, type ChipType, type FilterModel, type FilterOrigin } from '../filter-model';
import { offeredForProjects } from '../project-ties';

/** The categories that are chosen from a list, each with its list in the model. */
export const pickLists = {
  Property: 'projects',
  Agent: 'salesReps',
  Source: 'sources',
  Campaign: 'campaigns',
} as const;
export type ListKey = keyof typeof pickLists;

/** What is chosen in each list; nothing means no restriction. */
type Choices = Readonly<Record<ListKey, readonly SelectionItem[]>>;

const NO_CHOICES: Choices = { Property: [], Agent: [], Source: [], Campaign: [] };

/** A lead filter while the user edits it. A change returns a new draft. */
export class FilterDraft {
  private constructor(
    /** Its chips are the draft's; its `selectedFilter` counts only once `applied` has rebuilt it. */
    readonly model: FilterModel,
    readonly chosen: Choices,
  ) {}

  /** Starts with what the model has picked. A source stays chosen even if the chosen projects don't offer it. */
  static of(model: FilterModel): FilterDraft {
    const unnarrowed = new FilterDraft(model, NO_CHOICES);
    const restored = (key: ListKey) => among(unnarrowed.offered(key), model.selectedFilter[key]);
    return new FilterDraft(model, {
      Property: restored('Property'),
      Agent: restored('Agent'),
      Source: restored('Source'),
      Campaign: restored('Campaign'),
    });
  }

  /** The entries of a list; sources and campaigns follow the chosen projects. */
  offered(key: ListKey): SelectionItem[] {
    const { projects = [], salesReps = [], sources = [], campaigns = [] } = this.model;
    switch (key) {
      case 'Property':
        return projects.map(({ Id, Name }) => ({ value: Id, text: Name }));
      case 'Agent':
        return salesReps.map(({ Id, FullName, IsActive }) => ({
          value: Id,
          text: FullName,
          greyed: !IsActive,
        }));
      case 'Source':
        return this.ofChosenProjects(sources);
      case 'Campaign':
        return this.ofChosenProjects(campaigns);
    }
  }

  /** The names of what is chosen in a list; none when that is nothing or everything. */
  summary(key: ListKey): string | undefined {
    const names = this.chosen[key].map(({ text }) => text);
    return names.length && !this.isWhole(key) ? names.join(', ') : undefined;
  }

  withChip(...chip: Parameters<FilterModel['toggleChip']>): FilterDraft {
    return new FilterDraft(this.model.toggleChip(...chip), this.chosen);
  }

  /** The draft with a new choice in a list. New projects drop the sources and campaigns that they don't offer. */
  withChoice(key: ListKey, entries: readonly SelectionItem[]): FilterDraft {
    const next = new FilterDraft(this.model, { ...this.chosen, [key]: entries });
    if (key !== 'Property') return next;
    const stillOffered = (list: ListKey) => among(this.chosen[list], idsOf(next.offered(list)));
    return new FilterDraft(this.model, {
      ...next.chosen,
      Source: stillOffered('Source'),
      Campaign: stillOffered('Campaign'),
    });
  }

  /** The draft with only these projects chosen. */
  cleared(projects: readonly SelectionItem[]): FilterDraft {
    return new FilterDraft(this.model.cleared(), { ...NO_CHOICES, Property: projects });
  }

  /**
   * The model with the draft as its `selectedFilter`, without values that aren't offered and lists that are chosen
   * completely.
   */
  applied(): FilterModel {
    const filter: { -readonly [K in keyof SelectedFilter]: Id[] } = {};
    for (const type of Object.keys(chipLists) as ChipType[]) {
      const chips = this.model[chipLists[type]];
      if (chips.length) filter[type] = chips.filter((chip) => chip.selected).map(({ Id }) => Id);
    }
    for (const key of Object.keys(pickLists) as ListKey[])
      if (this.size(key) && !this.isWhole(key)) filter[key] = idsOf(this.chosen[key]);
    return this.model.with({ selectedFilter: filter });
  }

  /** How many entries a list has, whatever the chosen projects. */
  size(key: ListKey): number {
    return this.model[pickLists[key]]?.length ?? 0;
  }

  private isWhole(key: ListKey): boolean {
    return this.chosen[key].length === this.size(key);
  }

  private ofChosenProjects(origins: readonly FilterOrigin[]): SelectionItem[] {
    const projects = idsOf(this.chosen.Property);
    return (projects.length ? offeredForProjects(origins, projects) : origins).map(
      ({ Id, Value, InActive }) => ({ value: Id, text: Value, greyed: InActive }),
    );
  }
}

/** The entries with the chosen ones ticked. */
export function ticked(
  entries: readonly SelectionItem[],
  chosen: readonly SelectionItem[],
): SelectionItem[] {
  const found = new Set(among(entries, idsOf(chosen)));
  return entries.map((entry) => ({ ...entry, checked: found.has(entry) }));
}

function idsOf(entries: readonly SelectionItem[]): Id[] {
  return entries.map(({ value }) => value);
}

/** The entries that have one of these ids. Both lists may have thousands of entries. */
function among(entries: readonly SelectionItem[], ids: readonly Id[] = []): SelectionItem[] {
  const wanted = new Set(ids.map(String));
  return entries.filter(({ value }) => wanted.has(String(value)));
}
