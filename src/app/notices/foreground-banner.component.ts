import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { ForegroundBanner } from './foreground-banner';

/** Slides down from the top edge with a push message. */
@Component({
  selector: 'app-foreground-banner',
  imports: [TranslatePipe],
  template: `
    <button type="button" class="message" (click)="banner.gotoDetail()">
      <span class="nv-tiny nv-hint">
        <i class="owicon-street-view" aria-hidden="true"></i>
        {{ 'txt_Notification' | translate }} • Just now
      </span>
      <span>{{ banner.pushNotificationData()?.body }}</span>
    </button>
    <button type="button" class="clear" (click)="banner.clearPushNotification()">
      {{ 'txt_Clear' | translate }}
    </button>
  `,
  styleUrl: './foreground-banner.component.scss',
  host: { role: 'status', '[class.down]': 'banner.showNotificationTray()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ForegroundBannerComponent {
  protected readonly banner = inject(ForegroundBanner);
}
