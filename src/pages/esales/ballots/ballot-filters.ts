import { FilterItemType } from '#core/constants/list-codes';
import type { FilterItem } from '#core/models/filter';
import type { Translate } from '#core/models/translate';
import type { BallotConfig } from '#domain/projects/records/project-settings';

/** Narrows ballots by their place in a unit's queue, from 1 to `lowest`. */
export function priorityFilter(lowest: number, translate: Translate): FilterItem {
  const Title = translate('lbl_Priority');
  const Values = Array.from({ length: lowest }, (_, index) => ({
    Id: String(index + 1),
    Value: `${Title} ${index + 1}`,
    Default: false,
  }));
  return { Key: 'UnitPriority', Title, Type: FilterItemType.TAG, Values };
}

/** Narrow ballots by the outcome for their units. There are none before the launch, or without a status to choose. */
export function statusFilters(
  config: BallotConfig | null | undefined,
  translate: Translate,
): FilterItem[] {
  const statuses = Object.entries(config?.StatusConfig ?? {})
    .filter(([status]) => status !== '0')
    .map(([Id, key]) => ({ Id, Value: translate(key) }));
  if (!config?.StartLaunchEvent || !statuses.length) return [];
  const Key = 'ShowAvailableUnits';
  const available = { Id: Key, Value: translate('lbl_ShowAvailableUnits'), Default: false };
  const Title = translate('lbl_Status');
  return [
    { Key: 'BallotUnitStatus', Title, Type: FilterItemType.TAG, Values: statuses },
    { Key, Type: FilterItemType.TOGGLE, Values: [available] },
  ];
}
