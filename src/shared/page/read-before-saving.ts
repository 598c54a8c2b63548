import { DestroyRef, inject } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { refusalText } from '#core/functions/reply-codes';

/**
 * Returns the function that reads an edited record again before its form is saved, under the loader. It resolves with
 * nothing if that fails: the user has been told why, and nothing must be sent. Call it in an injection context.
 */
export function readBeforeSaving(): <T>(read: () => Promise<T>) => Promise<T | undefined> {
  const loading = inject(LoadingService);
  const alerts = inject(NotificationService);
  const page = inject(DestroyRef);
  return async (read) => {
    try {
      return await loading.during(read(), page);
    } catch (error) {
      await alerts.showError(refusalText(error));
      return undefined;
    }
  };
}
