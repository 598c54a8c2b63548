import { inject, Injectable, Injector } from '@angular/core';
import { RefusedWindows } from '#app/notices/refused-windows';
import { ProspectCheck } from '#app/session/prospect-check';
import { SessionFollower } from '#app/session/session-follower';
import { SignInFailure } from '#app/session/sign-in-failure';
import { TwoFactorPrompts } from '#app/session/two-factor-prompts';
import { SettingsSync } from '#app/sync/settings-sync';
import { NotificationService } from '#core/feedback/notification.service';
import { AppLife } from '#core/platform/app-life';
import { Device } from '#core/platform/device';
import { Network } from '#core/platform/network';
import { UserRoleFinder } from '#domain/session/user-role';
import type { NativeDuties } from './native-duties';
import { addPageTags } from './page-tags';

/** The app's background duties, which begin when its frame is there and last for the whole run. */
@Injectable({ providedIn: 'root' })
export class PlatformReady {
  private readonly injector = inject(Injector);
  private readonly device = inject(Device);
  private readonly appLife = inject(AppLife);
  private readonly network = inject(Network);
  private readonly alerts = inject(NotificationService);
  private readonly signInFailure = inject(SignInFailure);
  private readonly twoFactor = inject(TwoFactorPrompts);
  private readonly prospects = inject(ProspectCheck);
  private readonly sync = inject(SettingsSync);
  private readonly follower = inject(SessionFollower);
  private readonly refusedWindows = inject(RefusedWindows);
  private readonly role = inject(UserRoleFinder);

  /** Called once, when the root component is created. */
  async begin(): Promise<void> {
    this.follower.followOtherTabs();
    this.refusedWindows.subscribeToRefusals();
    this.signInFailure.subscribeToAuthFail();
    this.twoFactor.subscribeToTwoFAEvents();
    this.sync.subscribeToRouterEvents();
    addPageTags();

    const native = this.device.isNativeApp ? await this.loadNativeDuties() : undefined;
    await native?.show();
    if (!this.network.online()) void this.alerts.showNoInternetError(() => this.appLife.close());
    await this.network.untilOnline();
    void this.role.find();
    void this.prospects.checkProspectMode();
    await native?.begin();
  }

  private async loadNativeDuties(): Promise<NativeDuties> {
    const file = await import('./native-duties');
    return this.injector.get(file.NativeDuties);
  }
}
