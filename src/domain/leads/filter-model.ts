import { EmptyGuid } from '#core/constants/lead-codes';
import { UserRole } from '#core/constants/user-codes';
import { sameId } from '#core/functions/ids';
import type { FilterAgent, FilterProject, LeadOrigin } from '#core/models/filter-lists';
import type { Id } from '#core/models/id';
import type { NamedEntry } from '#core/models/locale-settings';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { TiedToProjects } from './project-ties';

/** The categories that are chosen by chips, each with its list in the model. */
export const chipLists = {
  Tag: 'tags',
  Stage: 'stage',
  Status: 'status',
  LeadQualification: 'leadqualification',
  Task: 'tasks',
} as const;
export type ChipType = keyof typeof chipLists;

/** A tag, stage, status, qualification or task state that can be chosen. */
export interface FilterChip extends Readonly<NamedEntry> {
  readonly selected?: boolean;
  /** A `ChipType`; set when the chip is first toggled. */
  readonly Type?: string;
}

/** A source or campaign that can be chosen. */
export type FilterOrigin = TiedToProjects<LeadOrigin>;

/** The fields of a `FilterModel`. */
export type FilterFields = {
  [K in keyof FilterModel as FilterModel[K] extends CallableFunction ? never : K]: FilterModel[K];
};

const UNASSIGNED: FilterAgent = { Id: EmptyGuid, FullName: 'Unassigned', IsActive: true };

/** The choices of a lead filter with what the user picked. Immutable: every change returns a new model. */
export class FilterModel {
  readonly stage: readonly FilterChip[] = [];
  readonly status: readonly FilterChip[] = [];
  /** This and the other lists of the service are absent when the user gets none, or the request failed. */
  readonly projects?: readonly FilterProject[] = [];
  readonly salesReps?: readonly FilterAgent[] = [];
  readonly tags: readonly FilterChip[] = [];
  readonly tasks: readonly FilterChip[] = [];
  /** The chosen chips of all types, distinguished only by their ids. */
  readonly allSelected: readonly FilterChip[] = [];
  readonly sources?: readonly FilterOrigin[] = [];
  readonly campaigns?: readonly FilterOrigin[] = [];
  readonly leadqualification: readonly FilterChip[] = [];
  /** After the filter modal any of its lists may be absent. */
  readonly selectedFilter: SelectedFilter = {
    Tag: [],
    Stage: [],
    Status: [],
    Task: [],
    Property: [],
    Agent: [],
    Source: [],
    Campaign: [],
    LeadQualification: [],
  };

  /** The model with some fields replaced. */
  with(changes: Partial<FilterFields>): FilterModel {
    return Object.assign(new FilterModel(), this, changes);
  }

  /** The model with some lists of `selectedFilter` replaced. */
  withSelected(lists: SelectedFilter): FilterModel {
    return this.with({ selectedFilter: { ...this.selectedFilter, ...lists } });
  }

  /** The model with a chip toggled: in its list, in `allSelected` and in `selectedFilter`. */
  toggleChip(type: ChipType, entry: FilterChip): FilterModel {
    const isIt = (id: Id) => sameId(id, entry.Id);
    const ids = this.selectedFilter[type] ?? [];
    const chips = this[chipLists[type]];
    const selected = !(chips.find(({ Id }) => isIt(Id))?.selected ?? ids.some(isIt));
    const otherIds = ids.filter((id) => !isIt(id));
    const otherChips = this.allSelected.filter(({ Id }) => !isIt(Id));
    const wasListed = otherChips.length < this.allSelected.length;
    const marks = { selected, Type: type };
    return this.with({
      [chipLists[type]]: chips.map((chip) => (isIt(chip.Id) ? { ...chip, ...marks } : chip)),
      allSelected: wasListed ? otherChips : [...otherChips, { ...entry, ...marks }],
    }).withSelected({ [type]: selected ? [...otherIds, entry.Id] : otherIds });
  }

  /** The filter as dashboards post it: without an empty list of agents. */
  getSelectedFilter(): SelectedFilter {
    const { Agent, ...others } = this.selectedFilter;
    return Agent?.length ? { ...others, Agent } : others;
  }

  /** How many agents the filter lets through. */
  getSelectedAgentsCount(): number {
    return this.selectedFilter.Agent?.length || (this.salesReps?.length ?? 0);
  }

  /** The role in which a dashboard shows this choice: one agent's figures, or a team's. None without agents. */
  getShownRole(): UserRole | undefined {
    const agents = this.getSelectedAgentsCount();
    if (!agents) return undefined;
    return agents === 1 ? UserRole.SALES_REP : UserRole.MANAGER;
  }

  /** The model with "Unassigned" as the first of its agents. */
  addUnassignedToAgent(): FilterModel {
    const agents = this.salesReps;
    const isNeeded = agents && !agents.some(({ Id }) => Id === EmptyGuid);
    return isNeeded ? this.with({ salesReps: [UNASSIGNED, ...agents] }) : this;
  }

  /** The model without "Unassigned" among its agents. */
  removeUnassignedFromAgent(): FilterModel {
    return this.with({ salesReps: this.salesReps?.filter(({ Id }) => Id !== EmptyGuid) });
  }

  /** The model with "Unassigned" as the first of the chosen agents. */
  addUnassignedToSelected(): FilterModel {
    const { Agent } = this.selectedFilter;
    const isNeeded = Agent && !Agent.includes(EmptyGuid);
    return isNeeded ? this.withSelected({ Agent: [EmptyGuid, ...Agent] }) : this;
  }

  /** How many categories narrow the list. */
  isFilterApplied(): number {
    return Object.values(this.selectedFilter).filter((ids?: readonly Id[]) => ids?.length).length;
  }

  /** Whether cards name a lead's agent: not for a user who sees only one. */
  showAgentName(): boolean {
    return this.salesReps?.length !== 1;
  }

  /** The model with nothing picked, and no list in `selectedFilter`. */
  cleared(): FilterModel {
    const lists = Object.values(chipLists).map(
      (list) => [list, this[list].map((chip) => ({ ...chip, selected: false }))] as const,
    );
    return this.with({ ...Object.fromEntries(lists), allSelected: [], selectedFilter: {} });
  }
}
