import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { formatDayAndTime } from '#core/functions/dates';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageState } from '#shared/page/page-state';
import { noticeTextLink } from '../notification-links';

/** The whole text of a notice that is too long for its card. */
@Component({
  selector: 'app-notifications-drilldown',
  imports: [PAGE_FRAME],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-nv-back-button slot="start" showInDesktop />
        <ion-title>{{ 'lbl_NotificationsMessage' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <section class="nv-card">
        <p class="nv-small nv-hint">{{ createdDate() }}</p>
        <p class="message">{{ message() }}</p>
      </section>
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-top: var(--nv-4);
      --padding-bottom: var(--nv-6);
    }

    .nv-card {
      max-width: 720px;
      padding: var(--nv-4);
    }

    .message {
      margin-top: var(--nv-2);
      white-space: pre-line;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationsDrilldownPage {
  private readonly state = pageState(noticeTextLink);

  protected readonly message = computed(() => this.state()?.msg);
  protected readonly createdDate = computed(() => formatDayAndTime(this.state()?.createdDate));

  constructor() {
    addBreadcrumb();
  }
}
