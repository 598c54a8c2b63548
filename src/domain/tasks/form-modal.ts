import { inject } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { setUpModal } from '#shared/util/modal-content';

/**
 * As `setUpModal`, for a form that saves itself. Back and Escape do nothing under the loader: a form that closed then
 * would be saved without its opener hearing of it. They do work while the form only reads, as `isReading` tells.
 * Call it in an injection context.
 */
export function setUpFormModal(leave: () => void, isReading = () => false): void {
  const loading = inject(LoadingService);
  setUpModal(() => {
    if (!loading.isLoading || isReading()) leave();
  });
}
