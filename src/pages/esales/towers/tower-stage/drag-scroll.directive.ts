import { Directive, ElementRef, inject } from '@angular/core';

/** Pixels that a mouse may move during a click. */
const CLICK_SLOP = 4;

/** Lets the mouse drag an element's content, as a finger does by itself. The click that ends a drag is dropped. */
@Directive({ selector: '[appDragScroll]' })
export class DragScrollDirective {
  private readonly area = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Where the button was pressed, and how far the area was scrolled then. */
  private grip?: { x: number; y: number; left: number; top: number };
  private hasMoved = false;

  constructor() {
    // Not host listeners: those would have the page checked at every move of the mouse.
    this.area.addEventListener('mousedown', (event) => this.start(event));
    this.area.addEventListener('mousemove', (event) => this.move(event));
    this.area.addEventListener('mouseup', () => (this.grip = undefined));
    this.area.addEventListener('mouseleave', () => (this.grip = undefined));
    this.area.addEventListener('click', (event) => this.swallow(event), { capture: true });
  }

  private start({ button, x, y, target, offsetX, offsetY }: MouseEvent): void {
    const { scrollLeft: left, scrollTop: top, clientWidth, clientHeight } = this.area;
    const onScrollbar = target === this.area && (offsetX >= clientWidth || offsetY >= clientHeight);
    this.grip = button || onScrollbar ? undefined : { x, y, left, top };
    this.hasMoved = false;
  }

  private move(event: MouseEvent): void {
    if (!this.grip) return;
    event.preventDefault();
    const [x, y] = [event.x - this.grip.x, event.y - this.grip.y];
    this.hasMoved ||= Math.hypot(x, y) > CLICK_SLOP;
    if (this.hasMoved) this.area.scrollTo(this.grip.left - x, this.grip.top - y);
  }

  private swallow(event: MouseEvent): void {
    if (this.hasMoved && event.detail) event.stopPropagation();
    this.hasMoved = false;
  }
}
