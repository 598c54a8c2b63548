import { Directive, ElementRef, inject } from '@angular/core';

/** Lets the arrow keys go up and down through the buttons inside. */
@Directive({
  selector: '[appArrowKeys]',
  host: { '(keydown.arrowdown)': 'move($event, 1)', '(keydown.arrowup)': 'move($event, -1)' },
})
export class ArrowKeysDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** Puts the focus on the chosen button, else on the first. */
  focus(): void {
    const chosen = this.host.querySelector<HTMLElement>('[aria-checked="true"]');
    (chosen ?? this.stops()[0])?.focus();
  }

  protected move(event: Event, step: 1 | -1): void {
    event.preventDefault();
    const stops = this.stops();
    stops[stops.findIndex((stop) => stop === document.activeElement) + step]?.focus();
  }

  private stops(): HTMLElement[] {
    return [...this.host.querySelectorAll('button')].filter(
      (stop) => getComputedStyle(stop).visibility !== 'hidden',
    );
  }
}
