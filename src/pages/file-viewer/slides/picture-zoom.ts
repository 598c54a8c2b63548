import type { PanzoomObject } from '@panzoom/panzoom';
import { MAX_ZOOM, type Point, shiftWithin } from '../zoom-limits';

/** Zoom for each 80 px that two fingers spread, at scale 1. */
const PINCH_STEP = 0.65;
/** Pixels that the pointer may move during a tap. */
const SLACK = 10;

/** Pinching and dragging of a picture that fills its parent. While it is whole, a swipe belongs to the slides. */
export class PictureZoom {
  private readonly frame: HTMLElement;
  private readonly listening = new AbortController();
  private panzoom?: PanzoomObject;
  private pressed?: PointerEvent;

  constructor(private readonly picture: HTMLImageElement) {
    this.frame = picture.parentElement!;
    // Without its code, as when the network has gone, the picture still shows.
    this.start().catch(() => undefined);
  }

  /** Zooms in fully on a point of the screen, or back out. */
  toggle({ clientX, clientY }: MouseEvent): void {
    if (!this.panzoom) return;
    if (this.panzoom.getScale() > 1) return void this.panzoom.reset();
    const { left, top, width, height } = this.frame.getBoundingClientRect();
    const shift = (fromCentre: number) => fromCentre / MAX_ZOOM - fromCentre;
    this.panzoom.zoom(MAX_ZOOM, { animate: true });
    this.panzoom.pan(shift(clientX - left - width / 2), shift(clientY - top - height / 2), {
      animate: true,
    });
  }

  /** Whether a click only ends a drag of the mouse. */
  wasDragged({ clientX, clientY, detail }: MouseEvent): boolean {
    const from = this.pressed;
    return !!detail && !!from && Math.hypot(clientX - from.clientX, clientY - from.clientY) > SLACK;
  }

  /** Shows the whole picture again, and stops listening. */
  end(): void {
    this.listening.abort();
    this.panzoom?.destroy();
    this.panzoom?.resetStyle();
    this.panzoom = undefined;
    this.picture.style.transform = '';
  }

  private async start(): Promise<void> {
    const { default: Panzoom } = await import('@panzoom/panzoom');
    const { signal } = this.listening;
    if (signal.aborted) return;
    this.panzoom = Panzoom(this.picture, {
      canvas: true,
      cursor: '',
      minScale: 1,
      maxScale: MAX_ZOOM,
      panOnlyWhenZoomed: true,
      touchAction: 'pan-x',
      handleStartEvent: (event) => this.press(event as PointerEvent),
      setTransform: (_, { x, y, scale }) => this.draw({ x, y }, scale),
    });
    // Safari would pass two-finger gestures to the slides.
    const keepPinch = (event: TouchEvent) => {
      if (event.touches.length > 1 && event.cancelable) event.preventDefault();
    };
    this.frame.addEventListener('touchmove', keepPinch, { passive: false, signal });
  }

  /** A gesture starts where the picture is drawn, however far beyond its edge the last one went. */
  private press(event: PointerEvent): void {
    this.pressed = event;
    if (!this.panzoom) return;
    const scale = this.panzoom.getScale();
    const { x, y } = this.within(this.panzoom.getPan(), scale);
    this.panzoom.pan(x, y, { force: true });
    this.panzoom.setOptions({ step: PINCH_STEP * scale });
  }

  private draw(shift: Point, scale: number): void {
    if (!this.panzoom) return;
    const { x, y } = this.within(shift, scale);
    this.picture.style.transform = `scale(${scale}) translate(${x}px, ${y}px)`;
    const isZoomed = scale > 1.02;
    this.panzoom.setOptions({
      touchAction: isZoomed ? 'none' : 'pan-x',
      cursor: isZoomed ? 'move' : '',
    });
  }

  private within(shift: Point, scale: number): Point {
    const { naturalWidth, naturalHeight, offsetWidth, offsetHeight } = this.picture;
    const picture = { width: naturalWidth, height: naturalHeight };
    return shiftWithin(shift, scale, picture, { width: offsetWidth, height: offsetHeight });
  }
}
