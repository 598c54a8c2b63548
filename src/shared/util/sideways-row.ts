import { afterRenderEffect, type ElementRef, type Signal, signal } from '@angular/core';
import { elementSize } from './element-size';

/** A row that is wider than its container, for the arrows beside it. */
export interface SidewaysRow {
  /** There is more on that side. */
  readonly hasMoreLeft: Signal<boolean>;
  readonly hasMoreRight: Signal<boolean>;
  /** Scrolls the row by its own width, on or back. */
  scroll(direction: 1 | -1): void;
}

/**
 * Follows a positioned element that scrolls sideways, and keeps the child at `current` in view. Call it in an injection
 * context.
 */
export function sidewaysRow(
  element: () => ElementRef<HTMLElement>,
  current: () => number,
): SidewaysRow {
  const size = elementSize(element);
  const hasMoreLeft = signal(false);
  const hasMoreRight = signal(false);

  afterRenderEffect((onCleanup) => {
    size(); // until it has one, the row can't scroll
    const row = element().nativeElement;
    const measure = () => {
      hasMoreLeft.set(row.scrollLeft > 0);
      // Positions are rounded to whole pixels.
      hasMoreRight.set(row.scrollWidth - row.scrollLeft - row.clientWidth > 1);
    };
    bringIntoView(row, current());
    measure();
    row.addEventListener('scroll', measure, { passive: true });
    onCleanup(() => row.removeEventListener('scroll', measure));
  });

  return {
    hasMoreLeft,
    hasMoreRight,
    scroll: (direction) => {
      const row = element().nativeElement;
      row.scrollBy({ left: direction * row.clientWidth, behavior: 'smooth' });
    },
  };
}

/** Scrolls a row just enough to make a child fully visible. `scrollIntoView` would move the page around it too. */
function bringIntoView(row: HTMLElement, index: number): void {
  const child = row.children[index] as HTMLElement | undefined;
  if (!child) return;
  const atEnd = child.offsetLeft + child.offsetWidth - row.clientWidth;
  row.scrollTo({ left: Math.min(Math.max(row.scrollLeft, atEnd), child.offsetLeft) });
}
