import { dice } from './dice';
import { FONT, box, escape, picture } from './shapes';

/** Calm background colours for white letters. */
const GROUNDS = [
  ...['#0f766e', '#484882', '#91161a', '#3f566c', '#006d3c', '#8a4b2f'],
  ...['#5a4a78', '#35618e', '#6b5d2e', '#7a3b5d', '#2f5d62', '#505050'],
];

/** Initials on a colour, 240 x 240: people and firms. */
export function badge(seed: number, letters: string): string {
  const text = `<text x="120" y="122" ${FONT} font-size="${letters.length > 2 ? 70 : 92}" font-weight="600" text-anchor="middle" dominant-baseline="central" fill="#fff">${escape(letters)}</text>`;
  return picture(240, 240, letters, box(0, 0, 240, 240, dice(seed).pick(GROUNDS)) + text);
}
