import { describe, expect, it } from 'vitest';
import type { AddonSetting } from '#domain/bookings/booking-details';
import { AddonLines } from './addon-lines';

const Options = [
  { Id: 'oak', Name: 'Oak', Price: 80 },
  { Id: 'ash', Name: 'Ash', Price: 110 },
];
const settings: AddonSetting[] = [
  { Id: 'car', Name: 'Car park', Type: 1, PriceType: 2, Price: 300, MaxPerBooking: 2 },
  { Id: 'bike', Name: 'Bicycle', Type: 1, PriceType: 1, Price: 5, MaxPerBooking: 1 },
  { Id: 'floor', Name: 'Floor', Type: 2, PriceType: 2, Price: 9, MaxPerBooking: 1, Options },
  { Id: 'door', Name: 'Door', Type: 3, PriceType: 1, MaxPerBooking: 1, Options },
];

function linesOf(...ids: string[]): AddonLines {
  const addons = new AddonLines(() => settings);
  for (const id of ids) {
    addons.add();
    addons.chooseAddon(addons.lines().at(-1)!, id);
  }
  return addons;
}

const names = (items: { Name: string }[]) => items.map(({ Name }) => Name);

describe('add-on lines', () => {
  it.each([
    ['car', undefined, 300],
    ['bike', undefined, 0],
    ['floor', undefined, 0],
    ['floor', 'ash', 110],
    ['door', 'ash', 0],
  ])('price %s with the option %s at %d', (id, option, price) => {
    const addons = linesOf(id);
    if (option) addons.chooseOption(addons.lines()[0]!, option);
    expect(addons.total()).toBe(price);
  });

  it('offer a used-up add-on only to the lines that have it', () => {
    const addons = linesOf('car', 'car', 'bike', 'floor');
    expect(names(addons.offeredFor(addons.lines()[0]!))).toEqual(['Car park', 'Door']);
    expect(names(addons.offeredFor(addons.lines()[2]!))).toEqual(['Bicycle', 'Door']);
    expect(addons.canAdd()).toBe(true);
    expect(linesOf('car', 'car', 'bike', 'floor', 'door').canAdd()).toBe(false);
  });

  it('keep what a stored booking has, even if it is no longer offered', () => {
    const addons = linesOf();
    addons.setBooked([
      { Id: 1, AddonId: 'floor', AddonOptionId: 'elm', DisplayOptionName: 'Elm', Price: 70 },
      { Id: 2, AddonId: 'pool', DisplayName: 'Pool', Price: 1000 },
    ]);
    const [floor, pool] = addons.lines();
    expect(names(addons.optionsOf(floor!))).toEqual(['Oak', 'Ash', 'Elm']);
    expect(names(addons.offeredFor(pool!))).toContain('Pool');
    expect(names(addons.offeredFor(floor!))).not.toContain('Pool');

    addons.chooseOption(floor!, 'oak');
    expect(addons.total()).toBe(1080);
    addons.chooseOption(floor!, 'elm');
    expect(addons.total()).toBe(1070);
    addons.chooseAddon(floor!, 'car');
    expect(addons.lines()[0]).toMatchObject({ Id: 1, AddOnOption: '', AddonPrice: 300 });
  });

  it('give a pre-assigned add-on no line id, and only an option that exists', () => {
    const addons = linesOf();
    addons.setPreAssigned(
      ['oak', 'elm'].map((AddonOptionId) => ({ Id: 7, AddonId: 'floor', AddonOptionId })),
    );
    expect(addons.lines().map(({ Id, AddOnOption }) => [Id, AddOnOption])).toEqual([
      [undefined, 'oak'],
      [undefined, ''],
    ]);
  });
});
