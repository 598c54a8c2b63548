import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { NvAllQueueStatusComponent } from '#app/offers/all-queue-status.component';
import { LeadOffers } from '#app/offers/lead-offers';
import { OnlineState } from '#app/offers/online-state';
import { NotificationService } from '#core/feedback/notification.service';
import { ownWords } from '#core/functions/own-words';
import { Modals } from '#core/modals/modals';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Says whether new leads may come to the agent, with the switch for it. */
@Component({
  selector: 'app-online-block',
  imports: [TranslatePipe],
  templateUrl: './online-block.component.html',
  styleUrl: './online-block.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OnlineBlockComponent {
  /** The key of the text for an agent who is offline. */
  readonly offlineText = input.required<string>();

  private readonly globals = inject(GlobalService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  protected readonly offers = inject(LeadOffers);
  protected readonly state = inject(OnlineState);

  protected readonly heading = computed(() => {
    const { CHECKIN, CHECKOUT } = ownWords(this.globals.orgSettings);
    return this.state.isOnline() ? CHECKIN || 'lbl_CheckedIn' : CHECKOUT || 'lbl_CheckedOut';
  });

  /** Shows the agent's position in all queues. */
  protected async viewAllQueueStatus(): Promise<void> {
    try {
      await this.modals.open(NvAllQueueStatusComponent);
    } catch {
      await this.alerts.showRequestError();
    }
  }
}
