import { funnelShape } from './funnel-shape';

it.each([
  [1, [300], 22, 259],
  [3, [300, 224, 148], 35, 81],
  [4, [300, 250, 200, 150], 22, 109],
  [7, [300, 274, 248, 222, 196, 170, 144], 10, 127],
])('cuts a funnel of %i stages', (count, widths, lastInset, pedestal) => {
  const shape = funnelShape(count);
  expect(shape.bands.map(({ width }) => width)).toEqual(widths);
  expect(shape.bands.at(-1)?.clip).toContain(`, ${lastInset}px 100%)`);
  expect(shape.pedestal).toBe(pedestal);
});
