import type { Point } from './hot-spots';

/** How far the ghost's corner is to the left of the finger and above it, in pixels. */
const GRIP = 50;

/** The translucent copy of a dragged card. It moves once a frame, outside Angular's change detection. */
export class DragGhost {
  private element?: HTMLElement;
  private frame = 0;

  /** Copies a card, and lets the copy follow the finger. */
  show(card: HTMLElement, at: Point): void {
    this.remove();
    const ghost = card.ownerDocument.createElement('div');
    ghost.id = ghost.className = 'shadowElement';
    ghost.inert = true;
    ghost.style.width = `${card.offsetWidth - 20}px`;
    ghost.append(...Array.from(card.children, (child) => child.cloneNode(true)));
    place(ghost, at);
    card.ownerDocument.body.append(ghost);
    this.element = ghost;
  }

  moveTo(point: Point): void {
    cancelAnimationFrame(this.frame);
    this.frame = requestAnimationFrame(() => this.element && place(this.element, point));
  }

  remove(): void {
    cancelAnimationFrame(this.frame);
    this.element?.remove();
    this.element = undefined;
  }
}

function place(ghost: HTMLElement, { x, y }: Point): void {
  ghost.style.translate = `${x - GRIP}px ${y - GRIP}px`;
}
