import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { nextPageChange } from '#core/navigation/next-page-change';
import { AppLife } from '#core/platform/app-life';

/** What the back key does where no page or modal has a use of its own for it. */
@Injectable({ providedIn: 'root' })
export class BackStep {
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly appLife = inject(AppLife);

  /** Goes to the page before; on the first page it closes the app. */
  readonly take = oneAtATime(async (canGoBack: () => boolean) => {
    if (!canGoBack()) return this.appLife.close();
    // A second press must not lead out of the app from a page that is about to be its first.
    const arrived = nextPageChange(this.router);
    this.navigation.back();
    await arrived;
  });
}
