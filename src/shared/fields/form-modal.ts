import { ElementRef, inject } from '@angular/core';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { setUpModal } from '#shared/util/modal-content';
import { asksBeforeLeaving } from './asks-before-leaving';

/**
 * As `setUpModal`, for a form: returns the function for its cross, which asks first while `isFilled`, as Back and Escape
 * do. Call it in an injection context.
 */
export function setUpFormModal(leave: () => void, isFilled: () => boolean): () => Promise<void> {
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  // While the modal fades away, its work is done.
  const mayLeave = asksBeforeLeaving(() => !content.inert && isFilled());
  // A second Back may come before the question is on screen.
  const close = oneAtATime(async () => {
    if (await mayLeave()) leave();
  });
  setUpModal(() => void close());
  return close;
}
