import type { InventoryStatusItem } from '../sales-figures';

/** The statuses of one inventory chart, as a page has them. */
export interface InventoryCard {
  inventoryData?: readonly InventoryStatusItem[] | null;
}

/** A unit status in the legend. */
export type LegendEntry = Pick<InventoryStatusItem, 'StatusText' | 'Color' | 'StatusDisplayOrder'>;

/** Each pair of name and colour on the cards once, in display order. */
export function statusLegend(cards: readonly InventoryCard[] | null | undefined): LegendEntry[] {
  const entries: LegendEntry[] = [];
  const items = (cards ?? []).flatMap((card) => card.inventoryData ?? []);
  for (const { StatusText, Color, StatusDisplayOrder } of items) {
    const isListed = entries.some((one) => one.StatusText === StatusText && one.Color === Color);
    if (StatusText && Color && !isListed) entries.push({ StatusText, Color, StatusDisplayOrder });
  }
  return entries.sort((a, b) => a.StatusDisplayOrder - b.StatusDisplayOrder);
}
