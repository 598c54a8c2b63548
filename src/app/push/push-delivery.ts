import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { CommunicationService } from '#core/events/communication.service';
import { type PushMessage, PushMessages } from '#core/platform/push-messages';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';

/** Keeps the device's push token up to date, and shows messages as a banner or opens their screen. */
@Injectable({ providedIn: 'root' })
export class PushDelivery {
  private readonly push = inject(PushMessages);
  private readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly announcements = inject(AnnouncementService);
  private readonly events = inject(CommunicationService);
  private readonly router = inject(Router);

  /** Called once, at start. */
  async setupandSubscribePushNotification(): Promise<void> {
    this.push.tokens.subscribe((token) => void this.renewToken(token));
    this.push.messages.subscribe((message) =>
      message.wasTapped
        ? void this.gotoDetail(message)
        : this.events.showLocalNotification(message),
    );
    const token = await this.push.token();
    if (token) await this.keep(token);
  }

  /** The service is told of a new token at once; it knows the first one from the sign-in. */
  private async renewToken(token: string): Promise<void> {
    await this.keep(token);
    if (await this.auth.isAuthenticated()) await this.auth.registerFCMToken();
  }

  private keep(token: string): Promise<void> {
    return this.globals.dbset(Stored.pushToken, token);
  }

  /** Opens the screen that a message names. */
  private async gotoDetail(message: PushMessage): Promise<void> {
    const { DeepLink, DeepLinkParam, MessageType } = message;
    if (!DeepLink) return;
    await this.firstPage();
    await this.announcements.doDeepLinking(DeepLink, DeepLinkParam, MessageType, message);
  }

  /** A message may have started the app; some pages don't open as the first one. */
  private async firstPage(): Promise<void> {
    if (this.router.lastSuccessfulNavigation()) return;
    await firstValueFrom(
      this.router.events.pipe(filter((event) => event instanceof NavigationEnd)),
    );
  }
}
