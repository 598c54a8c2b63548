import type { InventoryChart, InventoryReply, InventoryStatusItem } from '../sales-figures';
import { needed } from './verdicts';

/** The card of a project, a block or a unit type. */
export interface InventoryCardModel {
  inventoryData: InventoryStatusItem[];
  extras: InventoryChart['InventoryStatusExtraData'];
}

/** A card for each chart, in their order. */
export function inventoryCards(charts: readonly InventoryChart[]): InventoryCardModel[] {
  return charts.map((chart) => ({
    inventoryData: chart.InventoryStatusData ?? [],
    extras: chart.InventoryStatusExtraData,
  }));
}

/** The projects' cards, and how many projects there are in all; it throws for a reply without charts. */
export function inventory(reply: InventoryReply): { cards: InventoryCardModel[]; count: number } {
  const cards = inventoryCards(needed(reply, reply.ListInventoryStatusCharts));
  return { cards, count: reply.TotalChartItems ?? 0 };
}
