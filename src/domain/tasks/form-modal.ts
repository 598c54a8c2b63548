import { inject } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { setUpModal } from '#shared/util/modal-content';

/**
 * As `setUpModal`, for a form that saves itself. Back and Escape do nothing while it is sent: a form that closed then
 * would be saved without its opener hearing of it. Call it in an injection context.
 */
export function setUpFormModal(leave: () => void): void {
  const loading = inject(LoadingService);
  setUpModal(() => {
    if (!loading.coversAll) leave();
  });
}
