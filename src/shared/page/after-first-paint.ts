import { afterNextRender, type Signal, signal } from '@angular/core';

/** Turns true once the browser has painted the calling component. Call it in an injection context. */
export function afterFirstPaint(): Signal<boolean> {
  const isPainted = signal(false);
  // A frame's callbacks run before its paint, and a timer set in one of them after it.
  afterNextRender(() => requestAnimationFrame(() => setTimeout(() => isPainted.set(true))));
  return isPainted.asReadonly();
}
