import { FONT, INK, box, disc, escape, short } from './shapes';

/** Thickness of a wall in metres. */
export const WALL = 0.13;

/** What the floors are laid with. */
export const FLOORS = { wood: '#f4ecdf', soft: '#f3f0ea', wet: '#dfe8e8', out: '#e4eadd' } as const;

const LINE = ' stroke="#8d8a84" stroke-width="1.6"';
const GLASS = '#8fb1bf';

/** Paper on which a home is drawn in metres; `mirrored` turns left and right around. */
export class PlanPaper {
  private readonly parts: string[] = [];

  constructor(
    private readonly scale: number,
    private readonly left: number,
    private readonly top: number,
    private readonly width: number,
    private readonly mirrored: boolean,
  ) {}

  draw(): string {
    return `<g ${FONT}>${this.parts.join('')}</g>`;
  }

  area(x: number, y: number, w: number, h: number, fill: string, more = ''): void {
    const left = Math.min(this.x(x), this.x(x + w));
    this.parts.push(box(left, this.y(y), w * this.scale, h * this.scale, fill, more));
  }

  /** The floor between the walls of a room. */
  room(x: number, y: number, w: number, h: number, fill: string): void {
    this.area(x + WALL / 2, y + WALL / 2, w - WALL, h - WALL, fill);
  }

  /** A piece of furniture. */
  thing(x: number, y: number, w: number, h: number, round = 0.06): void {
    this.area(x, y, w, h, '#fff', `${LINE} rx="${short(round * this.scale)}"`);
  }

  ring(x: number, y: number, r: number): void {
    this.parts.push(disc(this.x(x), this.y(y), r * this.scale, '#fff', LINE));
  }

  /** A window in the wall that runs along `y`. */
  window(x: number, y: number, w: number): void {
    this.area(x, y - WALL, w, WALL * 2, '#fff');
    this.area(x, y - WALL * 0.95, w, WALL * 0.35, GLASS);
    this.area(x, y + WALL * 0.5, w, WALL * 0.35, GLASS);
  }

  /** A door in the wall that runs along `y`, with the way it opens. */
  door(x: number, y: number, opens: 'up' | 'down', size = 0.8): void {
    this.area(x, y - WALL * 0.75, size, WALL * 1.5, FLOORS.soft);
    const down = opens === 'down';
    const reach = short(size * this.scale);
    const hinge = `M${short(this.x(x))} ${short(this.y(y))}V${short(this.y(y + (down ? size : -size)))}`;
    const swing = `A${reach} ${reach} 0 0 ${this.mirrored === down ? 1 : 0} ${short(this.x(x + size))} ${short(this.y(y))}`;
    this.parts.push(`<path d="${hinge}${swing}" fill="none"${LINE}/>`);
  }

  /** The name of a room. */
  label(x: number, y: number, name: string): void {
    this.parts.push(
      `<text x="${short(this.x(x))}" y="${short(this.y(y))}" text-anchor="middle" font-size="15" font-weight="600" fill="${INK}">${escape(name)}</text>`,
    );
  }

  bed(x: number, y: number, w: number): void {
    this.thing(x, y, w, 2, 0.05);
    this.thing(x + 0.1, y + 0.1, w / 2 - 0.15, 0.42, 0.1);
    this.thing(x + w / 2 + 0.05, y + 0.1, w / 2 - 0.15, 0.42, 0.1);
    this.area(x, y + 0.72, w, 1.28, '#f3ede2', LINE);
  }

  /** Bathtub, basin and toilet. */
  bathroom(x: number, y: number, w: number, h: number): void {
    this.thing(x + w - 0.95, y + 0.12, 0.8, Math.min(1.6, h - 0.3), 0.1);
    this.ring(x + w - 0.55, y + 0.35, 0.07);
    this.thing(x + 0.15, y + h - 0.62, 0.7, 0.45, 0.1);
    this.ring(x + 0.5, y + h - 0.4, 0.13);
    this.thing(x + 0.2, y + 0.14, 0.42, 0.2, 0.03);
    this.ring(x + 0.41, y + 0.52, 0.2);
  }

  private x(metres: number): number {
    return this.left + (this.mirrored ? this.width - metres : metres) * this.scale;
  }

  private y(metres: number): number {
    return this.top + metres * this.scale;
  }
}
