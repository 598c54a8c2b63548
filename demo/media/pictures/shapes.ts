/** Left and top, in pixels of the picture. */
export type Point = readonly [number, number];

/** Dark text and lines. */
export const INK = '#2c2c2c';

/** The font of all text; pictures can't load one, so the system's own is the fallback. */
export const FONT = 'font-family="Archivo,system-ui,sans-serif"';

/** A mix of two colours; `share` 0 is the first, 1 the second. */
export function mix(from: string, to: string, share: number): string {
  const part = (colour: string, i: number) => parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16);
  const blend = (i: number) => Math.round(part(from, i) + (part(to, i) - part(from, i)) * share);
  return '#' + [0, 1, 2].map((i) => blend(i).toString(16).padStart(2, '0')).join('');
}

/** A number with at most one decimal: no eye sees more, and files stay small. */
export const short = (n: number): string => String(Math.round(n * 10) / 10);

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** Text escaped for markup, inside quotes too. */
export const escape = (text: string): string =>
  text.replace(/[&<>"]/g, (c) => ENTITIES[c] ?? c).replace(/[^\P{Cc}\t\n]/gu, '');

/** A closed outline. Each point is relative to the one before it, which is shorter. */
export function outline(points: readonly Point[]): string {
  let [left, top] = [0, 0];
  const steps = points.map(([x, y], i) => {
    const [nextLeft, nextTop] = [Math.round(x * 10), Math.round(y * 10)];
    const [dx, dy] = [nextLeft - left, nextTop - top];
    [left, top] = [nextLeft, nextTop];
    return `${i === 1 ? 'l' : i > 1 ? ' ' : ''}${dx / 10}${dy < 0 ? '' : ' '}${dy / 10}`;
  });
  return `M${steps.join('')}z`;
}

export const shape = (fill: string, points: readonly Point[], more = ''): string =>
  `<path fill="${fill}" d="${outline(points)}"${more}/>`;

export const box = (x: number, y: number, w: number, h: number, fill: string, more = ''): string =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(w)}" height="${short(h)}" fill="${fill}"${more}/>`;

/** A box with round corners. */
export const soft = (
  x: number,
  y: number,
  w: number,
  h: number,
  fill: string,
  round: number,
): string => box(x, y, w, h, fill, ` rx="${short(round)}"`);

export const disc = (x: number, y: number, r: number, fill: string, more = ''): string =>
  `<circle cx="${short(x)}" cy="${short(y)}" r="${short(r)}" fill="${fill}"${more}/>`;

export const ellipse = (
  x: number,
  y: number,
  rx: number,
  ry: number,
  fill: string,
  more = '',
): string =>
  `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}"${more}/>`;

/** A colour's position in a gradient, and its opacity. */
export type Stop = readonly [at: number, colour: string, seen?: number];

/** A gradient from top to bottom, or from left to right. */
export function fade(id: string, stops: readonly Stop[], way = 'x2="0" y2="1"'): string {
  const marks = stops.map(
    ([at, colour, seen = 1]) =>
      `<stop offset="${at}" stop-color="${colour}" stop-opacity="${seen}"/>`,
  );
  return `<linearGradient id="${id}" ${way}>${marks.join('')}</linearGradient>`;
}

/** Gathers many small shapes into one path for each fill, which keeps the files small. */
export class Sheet {
  private readonly paths = new Map<string, string>();

  add(fill: string, points: readonly Point[]): void {
    this.paths.set(fill, (this.paths.get(fill) ?? '') + outline(points));
  }

  draw(): string {
    return [...this.paths].map(([fill, d]) => `<path fill="${fill}" d="${d}"/>`).join('');
  }
}

/** A whole picture. It carries its size, because a plan without one has no natural size. */
export const picture = (w: number, h: number, label: string, body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${w} ${h}" role="img" aria-label="${escape(label)}">${body}</svg>`;

/** A title in white at the lower edge, on a shade that keeps it readable. */
export const caption = (w: number, h: number, title: string): string =>
  title &&
  `<defs>${fade('caption', [
    [0, '#101820', 0],
    [1, '#101820', 0.78],
  ])}</defs>` +
    box(0, h - 190, w, 190, 'url(#caption)') +
    `<text x="40" y="${h - 40}" ${FONT} font-size="38" font-weight="600" fill="#fff">${escape(title)}</text>`;
