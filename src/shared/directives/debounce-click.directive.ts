import { Directive, output } from '@angular/core';

/** Taps that follow each other faster than this, in milliseconds, are one. */
const BURST = 500;

/** Passes on the first tap of a burst, so that a nervous finger saves once. */
@Directive({ selector: '[appDebounceClick]', host: { '(click)': 'tap($event)' } })
export class DebounceClickDirective {
  readonly debounceClick = output<Event>();

  private lastTap = -Infinity;

  protected tap(event: Event): void {
    const sinceLast = event.timeStamp - this.lastTap;
    this.lastTap = event.timeStamp;
    if (sinceLast > BURST) this.debounceClick.emit(event);
  }
}
