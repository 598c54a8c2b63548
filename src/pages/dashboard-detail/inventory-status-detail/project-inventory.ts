import type { Id } from '#core/models/id';
import { type InventoryCardModel, inventoryCards } from '#domain/dashboard/figures/inventory';
import type { ProjectInventoryReply } from '#domain/dashboard/sales-figures';
import type { UnitListState } from '#domain/units/unit-links';

/** A project's units by unit type and by block. A list that the reply lacks is absent. */
export interface ProjectInventory {
  name?: string;
  byUnitType?: InventoryCardModel[];
  byBlock?: InventoryCardModel[];
}

/** The unit list's filter for each `GroupType` of a card. */
const FILTER_KEYS: Readonly<Partial<Record<string, string>>> = {
  UnitType: 'UnitType',
  Block: 'Building',
};

/** The cards of a reply, whatever its code. */
export function projectInventory(reply: ProjectInventoryReply): ProjectInventory {
  const { ListInventoryStatusByTypeCharts: types, ListInventoryStatusByBlockCharts: blocks } =
    reply;
  return {
    name: reply.CurrentProjectName,
    byUnitType: types ? inventoryCards(types) : undefined,
    byBlock: blocks ? inventoryCards(blocks) : undefined,
  };
}

/** The filter of the unit list for the units of a card; nothing for a group that the list can't filter by. */
export function unitsOf({ extras }: InventoryCardModel, propertyId: Id): UnitListState | undefined {
  const key = FILTER_KEYS[extras.GroupType ?? ''];
  return key ? { filter: { [key]: extras.GroupId }, propertyId } : undefined;
}
