import { surroundings } from './surroundings';

const center = { lat: 1.3, lng: 103.8 };
const at = (north: number, east: number) => ({
  location: { lat: center.lat + north, lng: center.lng + east },
});

it('lays places out by direction and distance, the farthest at the edge', () => {
  const { spots, rings } = surroundings(center, [at(0.006, 0), at(0, -0.003), at(0, 0)]);
  const round = (value: number) => Math.round(value * 100) / 100 + 0;
  expect(spots.map(({ right, down }) => [round(right), round(down)])).toEqual([
    [0, -1],
    [-0.5, 0],
    [0, 0],
  ]);
  expect(rings.map(({ minutes }) => minutes)).toEqual([5, 10]);
});

it('shows how far five minutes are when there is nothing else to show', () => {
  expect(surroundings(center, [])).toEqual({ spots: [], rings: [{ minutes: 5, radius: 1 }] });
});
