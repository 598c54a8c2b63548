import { signal } from '@angular/core';
import { FIRST_MIN_ZOOM, panned, pinched, type ScreenPoint, type View } from './view-transform';

/** Pixels that a pointer may move during a tap. */
const TAP_SLOP = 4;

type Gesture =
  | { kind: 'press'; at: ScreenPoint }
  | { kind: 'drag'; start: View; from: ScreenPoint }
  | { kind: 'pinch'; start: View; centre: ScreenPoint; distance: number };

/** The view of the map, and how one pointer drags it and two pinch it. */
export class MapGestures {
  private readonly pointers = new Map<number, ScreenPoint>();
  private gesture?: Gesture;

  readonly view = signal<View>({ scale: FIRST_MIN_ZOOM, x: 0, y: 0 });
  /** From the first step of a drag or pinch to its release. */
  readonly isMoving = signal(false);
  /** The smallest scale of a pinch. */
  minZoom = FIRST_MIN_ZOOM;
  /** The last press moved the map, so the click after it isn't a tap. */
  hasMoved = false;

  /** A finger or the mouse button is pressed; a second finger begins a pinch. */
  press(pointer: number, at: ScreenPoint): void {
    this.pointers.set(pointer, at);
    const fingers = this.fingers();
    this.hasMoved = !!fingers;
    this.gesture = fingers
      ? { kind: 'pinch', start: this.view(), ...fingers }
      : { kind: 'press', at };
  }

  /** A pointer moves. One that isn't down does nothing. */
  move(pointer: number, to: ScreenPoint): void {
    if (!this.pointers.has(pointer)) return;
    this.pointers.set(pointer, to);
    const { gesture } = this;
    if (gesture?.kind === 'press' && distanceOf(gesture.at, to) > TAP_SLOP) {
      this.gesture = { kind: 'drag', start: this.view(), from: to };
      this.hasMoved = true;
    } else if (gesture?.kind === 'drag') {
      this.follow(panned(gesture.start, gesture.from, to));
    } else if (gesture?.kind === 'pinch') {
      const spread = this.fingers()!.distance - gesture.distance;
      this.follow(pinched(gesture.start, gesture.centre, spread, this.minZoom));
    }
  }

  /** Ends the whole gesture: a finger that stays on the screen moves nothing. */
  release(pointer: number): void {
    this.pointers.delete(pointer);
    this.gesture = undefined;
    this.isMoving.set(false);
  }

  private follow(view: View | undefined): void {
    this.isMoving.set(true);
    if (view) this.view.set(view);
  }

  /** Where the first two fingers are, when there are two. */
  private fingers(): { centre: ScreenPoint; distance: number } | undefined {
    const [a, b] = this.pointers.values();
    if (!a || !b) return undefined;
    return { centre: { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 }, distance: distanceOf(a, b) };
  }
}

function distanceOf(a: ScreenPoint, b: ScreenPoint): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
