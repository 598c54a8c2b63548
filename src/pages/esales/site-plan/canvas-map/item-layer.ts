import type { Size } from '#shared/util/element-size';
import { overlap } from './geometry';
import { paintFigures } from './painter';
import type { Figure } from './scene';
import { partInView, type View } from './view-transform';

/** More figures than this are too many to draw in each frame of a gesture, and too small for shadows. */
const CROWD = 250;
/** The longer side of the bitmap that replaces many figures, in pixels. */
const BITMAP_SIDE = 2048;

/** Empties a canvas that fills the map's box, and returns its context, set to draw in plan pixels. */
export function clearedContext(
  canvas: HTMLCanvasElement,
  box: Size,
  { scale, x, y }: View,
): CanvasRenderingContext2D {
  const ratio = devicePixelRatio;
  const [width, height] = [Math.round(box.width * ratio), Math.round(box.height * ratio)];
  // Setting a size makes a new buffer, even when it is the same.
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d')!;
  context.resetTransform();
  context.clearRect(0, 0, width, height);
  context.setTransform(scale * ratio, 0, 0, scale * ratio, x * ratio, y * ratio);
  return context;
}

/** Draws the figures of a plan that are in view. While many of them move, one bitmap replaces them. */
export class ItemLayer {
  private readonly bitmap = document.createElement('canvas');
  private bitmapOf?: readonly Figure[];

  constructor(private readonly canvas: HTMLCanvasElement) {}

  draw(scene: readonly Figure[], picture: Size, box: Size, view: View, isMoving: boolean): void {
    // Drawn before the next gesture, so that its first frame is as quick as the others.
    if (scene.length > CROWD) this.prepareBitmap(scene, picture);
    const part = partInView(view, box);
    const figures = scene.filter((figure) => overlap(figure.box, part));
    const isCrowd = figures.length > CROWD;
    const context = clearedContext(this.canvas, box, view);
    if (isCrowd && isMoving) context.drawImage(this.bitmap, 0, 0, picture.width, picture.height);
    else paintFigures(context, figures, isCrowd || isMoving ? 0 : devicePixelRatio);
  }

  private prepareBitmap(scene: readonly Figure[], { width, height }: Size): void {
    if (this.bitmapOf === scene) return;
    this.bitmapOf = scene;
    const scale = BITMAP_SIDE / Math.max(width, height);
    Object.assign(this.bitmap, { width: width * scale, height: height * scale });
    const context = this.bitmap.getContext('2d')!;
    context.scale(this.bitmap.width / width, this.bitmap.height / height);
    paintFigures(context, scene, 0);
  }
}
