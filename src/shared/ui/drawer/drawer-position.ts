/** Where a drawer rests: with only its top strip in view, half open, or fully open. */
export type DrawerPosition = 'bottom' | 'middle' | 'top';

/** Pixels that a finger must travel for a swipe. */
const SWIPE = 100;
/** A top edge this near to the window's top counts as up. */
const TOP_THRESHOLD = 200;
/** A top edge this far below the window's top counts as down. */
const MID_THRESHOLD = 500;

/**
 * The final position of a dragged drawer: a swipe moves it at least one step, after a shorter drag its position decides.
 * @param travel of the drawer, negative upwards
 * @param top the drawer's top edge in the window at the release
 */
export function restingPosition(from: DrawerPosition, travel: number, top: number): DrawerPosition {
  const isUp = top <= TOP_THRESHOLD;
  // On large screens even an open drawer is this far down: only a drag downwards shuts it.
  const isDown = top >= MID_THRESHOLD && (travel > 0 || from === 'bottom');
  if (travel <= -SWIPE) return isUp || from !== 'bottom' ? 'top' : 'middle';
  if (travel >= SWIPE) return isDown || from !== 'top' ? 'bottom' : 'middle';
  if (isUp) return 'top';
  return isDown ? 'bottom' : 'middle';
}
