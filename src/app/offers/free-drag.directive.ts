import { Directive, ElementRef, inject, input } from '@angular/core';

/** The space that a dragged element keeps below it. */
const HEIGHT = 50;
/** A finger that moves less than this has tapped. */
const TAP_RADIUS = 10;

/** Lets the finger move an element up and down the window; once moved, it has the class `dragged`. */
@Directive({
  selector: '[freeDrag]',
  host: {
    '[style.left.px]': 'startLeft()',
    '[style.top.px]': 'startTop()',
    '[style.touch-action]': '"none"',
    // Otherwise the browser would drag the picture under the element.
    '(mousedown)': '$event.preventDefault()',
    '(pointerdown)': 'begin($event)',
    '(document:pointermove)': 'drag($event)',
    '(document:pointerup)': 'end()',
    '(document:pointercancel)': 'end()',
  },
})
export class FreeDragDirective {
  /** The element's initial position, in pixels; when absent, its style decides. */
  readonly startLeft = input<number>();
  readonly startTop = input<number>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private start?: PointerEvent;
  private isDragged = false;

  constructor() {
    // The end of a drag must not count as a tap on what is under the finger.
    const onClick = (event: Event) => this.isDragged && event.stopPropagation();
    this.element.addEventListener('click', onClick, { capture: true });
  }

  protected begin(event: PointerEvent): void {
    this.start = event;
  }

  protected drag({ clientX, clientY }: PointerEvent): void {
    if (!this.start || clientX < 0 || clientY < 0) return;
    const way = Math.hypot(clientX - this.start.clientX, clientY - this.start.clientY);
    if (!this.isDragged && way < TAP_RADIUS) return;
    this.isDragged = true;
    this.element.classList.add('dragged');
    this.element.style.top = `${Math.min(clientY, innerHeight - HEIGHT)}px`;
  }

  protected end(): void {
    this.start = undefined;
    // After the click that this may cause.
    setTimeout(() => (this.isDragged = false));
  }
}
