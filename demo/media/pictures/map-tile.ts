import { dice, times } from './dice';
import { box, picture, soft } from './shapes';

const [WIDTH, HEIGHT] = [720, 540];

/** Streets run from edge to edge at the same height on both sides, so that tiles join. */
const STREETS =
  'M-9 96H0C240 96 480 120 720 96H729M-9 300H0C240 300 480 268 720 300H729M-9 452H729M150 -9V0C150 180 176 360 150 540V549M420 -9V549M610 -9V0C610 200 576 340 610 540V549';

/** A piece of a quiet street map, 720 x 540, which repeats in all directions. */
export function mapTile(): string {
  const d = dice(7);
  const houses = times(46, () =>
    box(d.between(10, 680), d.between(10, 500), d.between(14, 34), d.between(12, 28), '#dfe2e2'),
  );
  const street = (width: number, colour: string) =>
    `<path d="${STREETS}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
  return picture(
    WIDTH,
    HEIGHT,
    'Streets',
    [
      box(0, 0, WIDTH, HEIGHT, '#eceeec'),
      ...houses,
      soft(176, 326, 220, 112, '#d3dfc9', 10),
      soft(440, 116, 150, 160, '#d3dfc9', 10),
      soft(468, 176, 92, 44, '#cbdde3', 22),
      street(20, '#e0e3e2') + street(16, '#ffffff'),
    ].join(''),
  );
}
