import { ElementRef, inject } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { setUpModal } from '#shared/util/modal-content';

/**
 * As `setUpModal`, for a form that saves itself. Back and Escape do nothing while it is sent: a form that closed then
 * would be saved without its opener hearing of it. Returns the function for the form's cross, which asks first while
 * `isFilled`, as Back does. Call it in an injection context.
 */
export function setUpFormModal(leave: () => void, isFilled = () => false): () => Promise<void> {
  const loading = inject(LoadingService);
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  // While the modal fades away, its work is done.
  const mayLeave = asksBeforeLeaving(() => !content.inert && isFilled());
  const close = async () => {
    if (!loading.coversAll && (await mayLeave())) leave();
  };
  setUpModal(() => void close());
  return close;
}
