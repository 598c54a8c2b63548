import { nearbyCategories } from './nearby-categories';
import { nearbyRows } from './nearby-rows';

const project = { lat: 1.3, lng: 103.8 };
const place = (name: string, north: number, ...types: string[]) => ({
  place_id: name,
  name,
  types,
  geometry: { location: { lat: project.lat + north, lng: project.lng } },
});
const rows = (...found: Parameters<typeof nearbyRows>[0]) =>
  nearbyRows(found, nearbyCategories[0]!, project);

it('lists the nearest places first, with the walking distance', () => {
  const far = place('Far', 0.01, 'train_station');
  const here = place('Here', 0, 'transit_station', 'bus_station');
  expect(rows(far, { place_id: 'nowhere' }, here)).toMatchObject([
    { name: 'Here', walkingDistance: '0 m', walkingTime: '0 mins', icon: 'owicon-bus' },
    { name: 'Far', walkingDistance: '1334 m', walkingTime: '18 mins', icon: 'owicon-train' },
  ]);
});

it('keeps the nearest twenty', () => {
  const many = Array.from({ length: 30 }, (_, i) => place(`${i}`, (30 - i) / 10_000));
  const names = rows(...many).map(({ name }) => name);
  expect(names).toEqual(Array.from({ length: 20 }, (_, i) => `${29 - i}`));
});
