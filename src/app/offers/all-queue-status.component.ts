import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { answered } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { load } from '#shared/page/load';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import { setUpModal, modalCloser } from '#shared/util/modal-content';

/** The agent's position in one project's queue for new leads. */
interface QueueStatus {
  Property: string;
  QueueStatus: string;
  NumOfLead?: string;
}

/** The modal with all queues from which the agent gets leads. */
@Component({
  selector: 'app-nv-all-queue-status',
  imports: [
    CloseButtonComponent,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NvWidgetLoadingComponent,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="dismiss()" />
        <ion-title>{{ 'lbl_AllQueueStatus' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-nv-widget-loading
        [loading]="queues.isLoading()"
        [error]="queues.failed()"
        (reload)="queues.run()"
      />
      <ul>
        @for (queue of queues.value(); track $index) {
          <li>
            <b>{{ queue.Property }}</b>
            <span>{{ queue.QueueStatus }}</span>
            @if (queue.NumOfLead) {
              <span>{{ queue.NumOfLead }}</span>
            }
          </li>
        }
      </ul>
    </ion-content>
  `,
  styles: `
    ul {
      margin-block: var(--nv-4);
      border-radius: var(--nv-r-card);
      background: var(--nv-paper);
    }

    li {
      display: grid;
      padding: var(--nv-3) var(--nv-4);
      color: var(--nv-ink-2);
      font: var(--nv-small);

      & + li {
        border-top: 1px solid var(--nv-line);
      }
    }

    b {
      color: var(--nv-ink);
      font: var(--nv-body);
      font-weight: 600;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvAllQueueStatusComponent {
  private readonly closeModal = modalCloser();
  private readonly announcements = inject(AnnouncementService);
  protected readonly queues = load(async () => {
    type Reply = ServiceResponse & { ListQueueStatus?: QueueStatus[] };
    return answered(await this.announcements.getAllQueueStatus<Reply>({})).ListQueueStatus ?? [];
  });

  constructor() {
    setUpModal(() => this.dismiss());
    void this.queues.run();
  }

  dismiss(): void {
    this.closeModal();
  }
}
