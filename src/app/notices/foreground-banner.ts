import { computed, inject, Injectable, signal } from '@angular/core';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { PageBars } from '#core/events/page-bars';
import { Beep } from '#core/platform/beep';
import { Device } from '#core/platform/device';
import type { PushMessage } from '#core/platform/push-messages';
import { SilentMode } from '#core/platform/silent-mode';

/**
 * A push message that came while the app was in front. It stays until the user has opened or cleared it, and waits while
 * visitors use the page.
 */
@Injectable({ providedIn: 'root' })
export class ForegroundBanner {
  private readonly announcements = inject(AnnouncementService);
  private readonly silentMode = inject(SilentMode);
  private readonly beep = inject(Beep);
  private readonly device = inject(Device);
  private readonly atKiosk = inject(PageBars).kiosk.isAsked;
  private readonly message = signal<Partial<PushMessage> | undefined>(undefined);
  private readonly isDown = signal(false);
  private beepAudio?: HTMLAudioElement;

  /** The last message; its text is still there while the banner slides away. */
  readonly pushNotificationData = this.message.asReadonly();
  /** The banner is down. */
  readonly showNotificationTray = computed(() => this.isDown() && !this.atKiosk());

  show(message: Partial<PushMessage>): void {
    this.message.set(message);
    this.isDown.set(true);
    if (!this.atKiosk()) void this.playNotificationSound();
  }

  clearPushNotification(): void {
    this.isDown.set(false);
  }

  /** Opens what the message leads to, if anything. */
  gotoDetail(): void {
    const message = this.message();
    if (!message?.DeepLink) return;
    const { DeepLink, DeepLinkParam, MessageType } = message;
    void this.announcements.doDeepLinking(DeepLink, DeepLinkParam, MessageType, message);
    this.clearPushNotification();
  }

  /** Has the sound of iPhones ready before it is needed. */
  loadBeepAudio(): void {
    if (this.device.isIOS) this.beepAudio ??= new Audio('assets/audio/beepIOS.wav');
  }

  private async playNotificationSound(): Promise<void> {
    if (await this.silentMode.isOn()) return;
    if (this.beepAudio) await this.beepAudio.play().catch(() => undefined);
    else await this.beep.sound();
  }
}
