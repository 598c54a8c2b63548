import { afterNextRender, ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { viewEmailLink } from '#domain/email/email-links';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { LinkPipe } from '#shared/pipes/link.pipe';

/** The text of an e-mail that was sent to a lead. */
@Component({
  selector: 'app-view-email',
  imports: [PAGE_FRAME, LinkPipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-nv-back-button slot="start" showInDesktop />
        <ion-title>{{ 'lbl_SentEmail' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <section class="nv-card">
        <h2>{{ 'txt_Message' | translate }}</h2>
        <div class="nv-markup" [innerHTML]="activity()?.EmailBody | link"></div>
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

    h2 {
      margin-bottom: var(--nv-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ViewEmailPage {
  private readonly state = pageState(viewEmailLink);

  protected readonly activity = computed(() => this.state()?.data);

  constructor() {
    addBreadcrumb();
    const navigator = pageNavigator();
    if (!this.state()) afterNextRender(() => navigator.back());
  }
}
