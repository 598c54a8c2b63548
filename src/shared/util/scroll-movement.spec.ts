import { ScrollMovement } from './scroll-movement';

it.each<[string, [start: number, positions: number[]][], number]>([
  [
    'counts the first step',
    [
      [0, [0, 90]],
      [190, [190]],
    ],
    100,
  ],
  ['turns with the finger', [[0, [0, 500, 900, 870, 800]]], -100],
  ['goes on when the finger slips', [[0, [0, 500, 490]]], 490],
  ['goes on when the content springs back from its end', [[0, [0, 900, 1080, 1000]]], 1000],
  ['turns at the end', [[0, [0, 900, 1080, 1000, 940]]], -60],
])('%s', (_, movements, way) => {
  const movement = new ScrollMovement(() => 1000);
  const ways = movements.flatMap(([startY, positions]) =>
    positions.map((currentY) => movement.follow({ startY, currentY }).deltaY),
  );
  expect(ways.at(-1)).toBe(way);
});
