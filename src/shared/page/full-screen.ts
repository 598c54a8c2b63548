import { inject } from '@angular/core';
import { PageBars } from '#core/events/page-bars';
import { whileShown, whileShownIf } from './while-shown';

/** Hides the app's bars and menu while the calling page is on screen. Call it in an injection context. */
export function fullScreen(): void {
  const bars = inject(PageBars);
  whileShown(() => bars.fullScreen.ask());
}

/** The same, but only while a condition is true. Call it in an injection context. */
export function fullScreenWhile(condition: () => boolean): void {
  const bars = inject(PageBars);
  whileShownIf(condition, () => bars.fullScreen.ask());
}

/**
 * Leaves the calling page to visitors while a condition is true: it has no bars, shows no push messages, and Back stays
 * on it. Call it in an injection context.
 */
export function kioskWhile(condition: () => boolean): void {
  const bars = inject(PageBars);
  fullScreenWhile(condition);
  whileShownIf(condition, () => bars.kiosk.ask());
}
