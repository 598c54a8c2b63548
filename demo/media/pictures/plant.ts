import { Dice, times } from './dice';
import { Colours, WHITE } from './room-colours';
import { Point, mix, shape, short } from './shapes';

/** A large plant in a pot that stands on the floor. */
export function plant(d: Dice, x: number, { leaf, accent }: Colours): string {
  const leaves = times(13, (i) => {
    const [turn, long] = [-2.75 + i * 0.2, d.between(130, 215)];
    const tip: Point = [x + Math.cos(turn) * long * 0.62, 618 + Math.sin(turn) * long];
    const out = `Q${short(x + (tip[0] - x) * 0.2)} ${short(tip[1] + 20)} ${tip.map(short).join(' ')}`;
    const back = `Q${short(x + (tip[0] - x) * 0.85)} ${short(tip[1] + 74)} ${x} 622`;
    const green = mix(leaf, d.chance(0.5) ? '#22352f' : '#cfd8a4', 0.25);
    return `<path fill="${green}" d="M${x} 622${out}${back}"/>`;
  });
  const pot = shape(mix(accent, WHITE, 0.25), [
    [x - 38, 614],
    [x + 38, 614],
    [x + 28, 694],
    [x - 28, 694],
  ]);
  return leaves.join('') + pot;
}
