import { afterRenderEffect, type ElementRef, type Signal, signal } from '@angular/core';

/** In CSS pixels. */
export interface Size {
  width: number;
  height: number;
}

/**
 * Follows the outer size of an element; none before it is first laid out. While the element is hidden, as on a covered
 * page, its last size stays. Call it in an injection context.
 */
export function elementSize(element: () => ElementRef<HTMLElement>): Signal<Size | undefined> {
  const size = signal<Size | undefined>(undefined, {
    equal: (a, b) => a?.width === b?.width && a?.height === b?.height,
  });
  afterRenderEffect((onCleanup) => {
    const target = element().nativeElement;
    const observer = new ResizeObserver(() => {
      const { offsetWidth: width, offsetHeight: height } = target;
      if (width && height) size.set({ width, height });
    });
    observer.observe(target, { box: 'border-box' });
    onCleanup(() => observer.disconnect());
  });
  return size.asReadonly();
}
