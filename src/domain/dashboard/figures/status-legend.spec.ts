import type { InventoryStatusItem } from '../sales-figures';
import { statusLegend } from './status-legend';

const status = (StatusText: string, Color: string, StatusDisplayOrder: number) =>
  ({ StatusText, Color, StatusDisplayOrder }) as InventoryStatusItem;

it('lists each named and coloured status once, in the order of its first card', () => {
  const legend = statusLegend([
    { inventoryData: [status('Sold', 'grey', 3), status('', 'red', 0), status('Held', '', 0)] },
    { inventoryData: null },
    {
      inventoryData: [
        status('Sold', 'grey', 0),
        status('Sold', 'black', 3),
        status('Free', 'green', 1),
      ],
    },
  ]);
  expect(legend).toEqual([
    status('Free', 'green', 1),
    status('Sold', 'grey', 3),
    status('Sold', 'black', 3),
  ]);
});
