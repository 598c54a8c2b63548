import { Dice, times } from './dice';
import { plant } from './plant';
import { Colours, DARK_WOOD, STEEL, WHITE } from './room-colours';
import { box, disc, ellipse, mix, shape, soft } from './shapes';

export function livingRoom(d: Dice, colours: Colours): string {
  const lampX = d.pick([290, 905]);
  const lamps = times(d.whole(1, 3), (i) => {
    const cord = 178 + (i % 2) * 34;
    return box(520 + i * 80, 0, 2, cord, STEEL) + disc(521 + i * 80, cord + 12, 19, '#f8e6bb');
  });
  const standardLamp =
    box(lampX - 2, 380, 4, 290, STEEL) +
    lampshade(lampX, 388, 44, 62) +
    ellipse(lampX, 672, 30, 7, STEEL);
  const plantX = lampX < 600 ? 1040 : 150;
  return (
    rug(colours) +
    sofa(colours) +
    table(colours) +
    standardLamp +
    plant(d, plantX, colours) +
    lamps.join('')
  );
}

export function bedroom(d: Dice, colours: Colours): string {
  const lamp = lampshade(278, 530, 22, 36) + box(276, 530, 4, 30, STEEL);
  return rug(colours) + bed(colours) + lamp + plant(d, 1040, colours);
}

const lampshade = (x: number, y: number, half: number, high: number) =>
  shape('#f5e7c6', [
    [x - half, y],
    [x + half, y],
    [x + half * 0.6, y - high],
    [x - half * 0.6, y - high],
  ]);

function rug({ accent, wall }: Colours): string {
  return (
    shape(mix(accent, wall, 0.62), [
      [330, 640],
      [870, 640],
      [985, 770],
      [215, 770],
    ]) +
    shape(mix(accent, wall, 0.75), [
      [352, 650],
      [848, 650],
      [945, 758],
      [255, 758],
    ])
  );
}

function sofa({ cloth, accent, shade }: Colours): string {
  const cushions = times(3, (i) => {
    const x = 384 + i * 145;
    const back = soft(x, 500, 140, 92, mix(cloth, WHITE, 0.08), 14);
    return back + soft(x, 584, 140, 46, mix(cloth, WHITE, 0.16), 10);
  });
  return [
    soft(345, 490, 510, 130, mix(cloth, shade, 0.14), 20),
    soft(322, 535, 70, 140, cloth, 18),
    soft(808, 535, 70, 140, cloth, 18),
    ...cushions,
    soft(388, 616, 424, 54, mix(cloth, shade, 0.25), 6),
    soft(404, 520, 70, 66, accent, 10),
    soft(738, 522, 62, 62, mix(accent, WHITE, 0.55), 10),
  ].join('');
}

function table({ floor, accent }: Colours): string {
  return (
    ellipse(600, 718, 120, 24, mix(floor, DARK_WOOD, 0.55)) +
    ellipse(600, 710, 120, 24, mix(floor, DARK_WOOD, 0.3)) +
    soft(575, 682, 30, 24, '#f4f1ea', 6) +
    disc(640, 703, 9, accent)
  );
}

function bed({ cloth, accent, shade, floor }: Colours): string {
  const nightTable = mix(floor, DARK_WOOD, 0.35);
  return [
    soft(330, 452, 540, 130, mix(cloth, shade, 0.1), 12),
    soft(350, 540, 500, 150, '#f7f5f0', 16),
    soft(350, 600, 500, 108, mix(cloth, WHITE, 0.35), 10),
    soft(385, 505, 190, 72, WHITE, 22) + soft(625, 505, 190, 72, WHITE, 22),
    soft(520, 535, 160, 54, accent, 18),
    soft(240, 560, 76, 100, nightTable, 5) + soft(884, 560, 76, 100, nightTable, 5),
  ].join('');
}
