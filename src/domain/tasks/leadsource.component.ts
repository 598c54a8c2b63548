import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { SourceCampaign } from '#domain/leads/lead-requests';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

/** The sources and campaigns through which a lead came, each with its date. */
@Component({
  selector: 'app-nv-leadsource',
  imports: [PAGE_FRAME],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="closeModal()" />
        <ion-title>{{ 'lbl_AllSources' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ul>
        @for (entry of data(); track $index) {
          <li>
            <dl class="nv-facts">
              @if (entry.SourceName) {
                <dt>{{ 'txt_Source' | translate }}</dt>
                <dd>{{ entry.SourceName }}</dd>
              }
              @if (entry.CampaignName) {
                <dt>{{ 'txt_Campaign' | translate }}</dt>
                <dd>{{ entry.CampaignName }}</dd>
              }
            </dl>
            <p class="nv-tiny nv-hint">{{ entry.CreatedDateText }}</p>
          </li>
        }
      </ul>
    </ion-content>
  `,
  styleUrl: './list-modal.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvLeadsourceComponent {
  readonly data = input<readonly SourceCampaign[]>([]);

  protected readonly closeModal = modalCloser();

  constructor() {
    setUpModal(() => this.closeModal());
  }
}
