import { inject, Injectable } from '@angular/core';
import { PushDelivery } from '#app/push/push-delivery';
import { AuthService } from '#core/account/auth.service';
import { environment } from '#core/environment/environment';
import { ErrorLog } from '#core/feedback/error-log';
import { NotificationService } from '#core/feedback/notification.service';
import { FileService } from '#core/files/file.service';
import { AndroidPermissions } from '#core/platform/android-permissions';
import { CrashReports } from '#core/platform/crash-reports';
import { Network } from '#core/platform/network';
import { Orientation } from '#core/platform/orientation';
import { SplashScreen } from '#core/platform/splash-screen';
import { StatusBar } from '#core/platform/status-bar';

/** What the app does in the background on a phone or tablet. No duty that a device can't fulfil stops the others. */
@Injectable({ providedIn: 'root' })
export class NativeDuties {
  private readonly auth = inject(AuthService);
  private readonly statusBar = inject(StatusBar);
  private readonly splashScreen = inject(SplashScreen);
  private readonly files = inject(FileService);
  private readonly orientation = inject(Orientation);
  private readonly crashes = inject(CrashReports);
  private readonly log = inject(ErrorLog);
  private readonly push = inject(PushDelivery);
  private readonly network = inject(Network);
  private readonly alerts = inject(NotificationService);
  private readonly permissions = inject(AndroidPermissions);

  /** Shows the app in its frame. */
  async show(): Promise<void> {
    this.files.setupFileTransfer();
    await Promise.allSettled([
      this.statusBar.setUp(environment.STATUS_BAR_COLOR),
      this.splashScreen.hide(),
    ]);
  }

  /** Begins what needs a network, once in a run. */
  async begin(): Promise<void> {
    this.subscribeNetworkConnection();
    await Promise.allSettled([
      this.orientation.lockPortrait(),
      this.setUpAndSubscribeToCrashReport(),
      this.push.setupandSubscribePushNotification(),
      this.permissions.requestMissing(),
      this.auth.registerIntercom(),
    ]);
  }

  private async setUpAndSubscribeToCrashReport(): Promise<void> {
    if (await this.crashes.start()) this.log.write('The app crashed in its last run.');
  }

  private subscribeNetworkConnection(): void {
    this.network.changes.subscribe((online) => {
      if (!online) void this.alerts.showNoInternetError();
    });
  }
}
