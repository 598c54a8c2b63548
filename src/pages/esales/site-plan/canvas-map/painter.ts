import { CANVAS_ICONS, ICON_FONT } from '#core/constants/icon-glyphs';
import { textColourOn } from '#core/functions/colours';
import { type PlanPoint, SpotKind } from '../site-plan-record';
import { PIN_PATH, pinHead, pinOrigin } from './pin';
import type { Figure, Paint } from './scene';

/** The colour of badges and of the halos round counts. */
export const INTEREST_COLOUR = '#484882';
export const BADGE_RADIUS = 10;
export const SPOT_FONT = `400 16px ${ICON_FONT}`;

const COUNT_FONT = '11px Helvetica, Arial, sans-serif';
const WHITE = '#ffffff';
const ICON_COLOUR = '#b61d22';
const SHADOW_COLOUR = '#0000008F';
const SHADOW_BLUR = 10;
const BORDER = 1.5;
const SPOT_RADIUS = 16;
const SPOT_ICONS: Readonly<Record<string, string>> = {
  [SpotKind.PHOTO]: CANVAS_ICONS['owicon-photo'],
  [SpotKind.VIDEO]: CANVAS_ICONS['owicon-video'],
  [SpotKind.TOUR]: CANVAS_ICONS['owicon-virtualtour'],
};

type FigureOf<Kind> = Extract<Figure, { kind: Kind }>;

/**
 * Draws figures under the canvas's present transform.
 * @param shadowScale canvas pixels for each pixel of a shadow, which no transform scales; 0 leaves shadows out
 */
export function paintFigures(
  context: CanvasRenderingContext2D,
  figures: readonly Figure[],
  shadowScale: number,
): void {
  const painter = new Painter(context, SHADOW_BLUR * shadowScale);
  context.save();
  context.textAlign = 'center';
  context.lineWidth = BORDER;
  for (const figure of figures) painter.draw(figure);
  context.restore();
}

class Painter {
  private readonly pinPath = new Path2D(PIN_PATH);

  constructor(
    private readonly context: CanvasRenderingContext2D,
    private readonly blur: number,
  ) {}

  draw(figure: Figure): void {
    switch (figure.kind) {
      case 'rectangle':
        return this.rectangle(figure);
      case 'polygon':
        return this.polygon(figure);
      case 'circle':
        return this.disc(figure.at, figure.radius, { ...figure.paint, shadow: false });
      case 'pin':
        return this.pin(figure);
      case 'badge':
        this.disc(figure.at, BADGE_RADIUS, { fill: INTEREST_COLOUR, shadow: false });
        return this.count(figure.count, figure.at, INTEREST_COLOUR);
      case 'spot':
        return this.spot(figure);
    }
  }

  /** Its outline is drawn inside, so that neighbours don't paint over each other's. */
  private rectangle({ box: { left, top, right, bottom }, paint }: FigureOf<'rectangle'>): void {
    const { context } = this;
    const [width, height] = [right - left, bottom - top];
    if (paint.outline) {
      context.strokeStyle = paint.outline;
      context.strokeRect(left + BORDER, top + BORDER, width - 2 * BORDER, height - 2 * BORDER);
    }
    this.fill(paint, () => context.fillRect(left, top, width, height));
  }

  private polygon({ corners, paint }: FigureOf<'polygon'>): void {
    this.context.beginPath();
    for (const { X, Y } of corners) this.context.lineTo(X, Y);
    this.context.closePath();
    this.paintPath(paint);
  }

  private disc({ X, Y }: PlanPoint, radius: number, paint: Paint): void {
    this.context.beginPath();
    this.context.arc(X, Y, radius, 0, 2 * Math.PI);
    this.paintPath(paint);
  }

  private pin({ at, scale, colour, count }: FigureOf<'pin'>): void {
    const { context } = this;
    const { X, Y } = pinOrigin(at, scale);
    context.save();
    context.transform(scale, 0, 0, scale, X, Y);
    this.fill({ fill: colour, shadow: true }, () => context.fill(this.pinPath));
    context.strokeStyle = WHITE;
    context.lineWidth = 2;
    context.stroke(this.pinPath);
    context.restore();
    if (count) this.count(count, pinHead(at, scale), colour);
  }

  private spot({ at, item }: FigureOf<'spot'>): void {
    this.disc(at, SPOT_RADIUS, { fill: WHITE, shadow: true });
    const icon = SPOT_ICONS[String(item.Spot?.PT)];
    if (icon) this.text(icon, SPOT_FONT, ICON_COLOUR, at.X, at.Y + 6);
  }

  private count(count: number, { X, Y }: PlanPoint, ground: string): void {
    this.text(String(count), COUNT_FONT, textColourOn(ground), X, Y + 4);
  }

  private text(text: string, font: string, colour: string, x: number, y: number): void {
    this.context.font = font;
    this.context.fillStyle = colour;
    this.context.fillText(text, x, y);
  }

  private paintPath(paint: Paint): void {
    if (paint.outline) {
      this.context.strokeStyle = paint.outline;
      this.context.stroke();
    }
    this.fill(paint, () => this.context.fill());
  }

  private fill({ fill, shadow }: Paint, fillShape: () => void): void {
    const { context, blur } = this;
    context.fillStyle = fill;
    if (!shadow || !blur) return fillShape();
    context.shadowColor = SHADOW_COLOUR;
    context.shadowBlur = blur;
    fillShape();
    context.shadowBlur = 0;
  }
}
