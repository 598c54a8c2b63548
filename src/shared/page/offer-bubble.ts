import { inject } from '@angular/core';
import { PageBars } from '#core/events/page-bars';
import { whileShown, whileShownIf } from './while-shown';

/** Hides the bubble of offered leads while the calling page is on screen. Call it in an injection context. */
export function withoutOfferBubble(): void {
  const bars = inject(PageBars);
  whileShown(() => bars.noOfferBubble.ask());
}

/** The same, but only while a condition is true. Call it in an injection context. */
export function withoutOfferBubbleWhile(condition: () => boolean): void {
  const bars = inject(PageBars);
  whileShownIf(condition, () => bars.noOfferBubble.ask());
}
