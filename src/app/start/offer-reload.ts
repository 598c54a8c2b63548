import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { NotificationService } from '#core/feedback/notification.service';

/**
 * For a page that can't be loaded. The page before it stays on screen; where there is none yet, the OK of the alert
 * loads the app anew.
 */
export function offerReload(): void {
  if (inject(Router).lastSuccessfulNavigation()) return;
  void inject(NotificationService).showError(undefined, () => location.reload());
}
