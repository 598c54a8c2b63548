import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { PageBars } from '#core/events/page-bars';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { countClass, isOffer } from './lead-offer-notice';
import { LeadOffers } from './lead-offers';

/** Announces new leads at the bottom edge, wherever the agent is in the app. */
@Component({
  selector: 'app-offer-bubble',
  imports: [TranslatePipe],
  templateUrl: './offer-bubble.component.html',
  styleUrl: './offer-bubble.component.scss',
  host: {
    id: 'divIncomingLead',
    role: 'status',
    '[class]': 'styleClass()',
    '[class.away]': 'bars.noOfferBubble.isAsked()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OfferBubbleComponent {
  protected readonly bars = inject(PageBars);
  protected readonly offers = inject(LeadOffers);

  protected readonly notice = this.offers.notificationData;
  protected readonly count = computed(() => {
    const count = this.notice()?.Count ?? 0;
    return count > 99 ? '99+' : String(count);
  });
  protected readonly isOffer = computed(() => {
    const notice = this.notice();
    return !!notice && isOffer(notice);
  });
  protected readonly styleClass = computed(() =>
    this.offers.folded()
      ? `persistent-notification persistent-notification--collapsed ${countClass(this.notice()?.Count ?? 0)}`
      : 'persistent-notification persistent-notification--expanded',
  );
}
