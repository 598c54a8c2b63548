import type { CDPSession, Locator, Page } from '@playwright/test';
import { dealtWith } from './screen';

// Touches as a screen delivers them: the browser itself decides what scrolls, and sends the pointer events and the
// click that follow. Events that a script dispatches do none of that.

/** A place in the window, in CSS pixels. */
export interface Point {
  x: number;
  y: number;
}

/** A place in the window, or the middle of an element. */
export type Place = Point | Locator;

/** In how many move events a finger covers its way. */
const STEPS = 10;

/** A finger that is on the screen, for gestures with checks between their steps. */
export class Finger {
  private constructor(
    private readonly screen: TouchScreen,
    private at: Point,
  ) {}

  /** Puts a finger down. */
  static async down(page: Page, place: Place): Promise<Finger> {
    const at = await pointOf(place);
    const screen = await TouchScreen.of(page);
    await screen.send('touchStart', [at]);
    return new Finger(screen, at);
  }

  /** Moves in a straight line, one step a frame. */
  async moveTo(place: Place, steps = STEPS): Promise<void> {
    const [from, to] = [this.at, await pointOf(place)];
    for (let step = 1; step <= steps; step++)
      await this.screen.send('touchMove', [between(from, to, step / steps)]);
    this.at = to;
  }

  /** Moves by the given distance. */
  moveBy({ x = 0, y = 0 }: Partial<Point>, steps = STEPS): Promise<void> {
    return this.moveTo({ x: this.at.x + x, y: this.at.y + y }, steps);
  }

  up(): Promise<void> {
    return this.screen.lift();
  }

  /** The system takes the touch away, as when a call comes in. */
  cancel(): Promise<void> {
    return this.screen.send('touchCancel', []);
  }
}

/** Puts a finger down, moves it by the given distance in one step, and lifts it. */
export async function swipe(page: Page, from: Place, by: Partial<Point>): Promise<void> {
  const finger = await Finger.down(page, from);
  await finger.moveBy(by);
  await finger.up();
}

/**
 * Taps a place twice. The events have the timestamps of a quick finger, however slow the machine is and however long
 * `between` takes.
 */
export async function doubleTap(
  page: Page,
  place: Place,
  between?: () => Promise<void>,
): Promise<void> {
  const [at, screen, start] = [await pointOf(place), await TouchScreen.of(page), Date.now()];
  const tap = async (time: number) => {
    await screen.send('touchStart', [at], time);
    await screen.send('touchEnd', [], time + 40);
  };
  await tap(start);
  await between?.();
  await tap(start + 120);
}

/** Rests a finger on a place until `until` is on screen, and returns it still down. */
export async function pressUntil(page: Page, place: Place, until: Locator): Promise<Finger> {
  const finger = await Finger.down(page, place);
  await until.waitFor();
  return finger;
}

/** Rests a finger on a place until `until` is on screen, and lifts it. */
export async function longPress(page: Page, place: Place, until: Locator): Promise<void> {
  await (await pressUntil(page, place, until)).up();
}

/** Puts a finger down, moves it to another place, and lifts it. */
export async function drag(page: Page, from: Place, to: Place): Promise<void> {
  const finger = await Finger.down(page, from);
  await finger.moveTo(to);
  await finger.up();
}

/** Two fingers side by side around a place, whose distance changes from `from` to `to` pixels. */
export async function pinch(page: Page, around: Place, from: number, to: number): Promise<void> {
  const { x, y } = await pointOf(around);
  const fingers = (distance: number) =>
    [-1, 1].map((side) => ({ x: x + (side * distance) / 2, y }));
  const screen = await TouchScreen.of(page);
  await screen.send('touchStart', fingers(from));
  for (let step = 1; step <= STEPS; step++)
    await screen.send('touchMove', fingers(from + ((to - from) * step) / STEPS));
  await screen.lift();
}

/** The point of a place. An element is scrolled into view first, after which the page's header may slide away. */
export async function pointOf(place: Place): Promise<Point> {
  if ('x' in place) return place;
  await place.scrollIntoViewIfNeeded();
  await dealtWith(place.page());
  const box = await place.boundingBox();
  if (!box) throw new Error(`${String(place)} is not on screen.`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

function between(from: Point, to: Point, share: number): Point {
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
}

/** Chromium's input of one page. */
class TouchScreen {
  private static readonly screens = new WeakMap<Page, TouchScreen>();

  private constructor(private readonly session: CDPSession) {}

  static async of(page: Page): Promise<TouchScreen> {
    const screen =
      TouchScreen.screens.get(page) ?? new TouchScreen(await page.context().newCDPSession(page));
    TouchScreen.screens.set(page, screen);
    return screen;
  }

  /**
   * Lifts all fingers after a short rest. After a flick, slides would go further on a slow machine, and the next tap
   * would only stop the page.
   */
  lift(): Promise<void> {
    return this.send('touchEnd', [], Date.now() + 100);
  }

  /** Resolves when the page has had the event. */
  async send(
    type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel',
    points: readonly Point[],
    time?: number,
  ): Promise<void> {
    const touchPoints = points.map((point, id) => ({ ...point, id }));
    const timestamp = time && time / 1000;
    await this.session.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
  }
}
