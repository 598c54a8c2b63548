import { inject } from '@angular/core';
import { type NavigationError, Router } from '@angular/router';
import { isMissingFile, NewRelease } from '#core/feedback/new-release';
import { NotificationService } from '#core/feedback/notification.service';

/**
 * For a page that can't be loaded. The page before it stays on screen. If there is none yet, the OK of the alert
 * reloads the app.
 */
export function offerReload({ error }: NavigationError): void {
  if (!inject(Router).lastSuccessfulNavigation())
    void inject(NotificationService).showError(undefined, () => location.reload());
  else if (isMissingFile(error)) void inject(NewRelease).offerReload();
}
