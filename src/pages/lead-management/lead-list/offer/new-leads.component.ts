import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { LeadOfferAction } from '#core/constants/lead-codes';
import type { LeadOffer } from '#core/models/lead-offer';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { holdPlaceBelow } from '#shared/page/hold-place';

/** The card of a lead that is offered to the user for a limited time. */
@Component({
  selector: 'app-nv-new-leads',
  imports: [TranslatePipe],
  template: `
    @if (data(); as offer) {
      <!-- Not animate.enter: that can keep its class, and the card then grows again at each return to the page. -->
      <div
        #frame
        class="frame entering"
        animate.leave="leaving"
        (animationend)="frame.classList.remove('entering')"
      >
        <section [class.disable-me]="disabled()" [inert]="disabled()">
          <div class="nv-grow">
            @if (offer.Title) {
              <h2>{{ offer.Title }}</h2>
            }
            @if (offer.Body) {
              <p class="project">{{ offer.Body }}</p>
            }
            <p class="time" role="timer">
              <i class="owicon-clock" aria-hidden="true"></i>
              {{ 'txt_LeadsWillReassignIn' | translate }} <b>{{ timeRemaining() }}</b>
            </p>
          </div>
          <div class="answers">
            <button type="button" class="nv-button reject" (click)="action.emit(Answer.REJECT)">
              {{ 'lbl_RejectLead' | translate }}
            </button>
            <button type="button" class="nv-button" (click)="action.emit(Answer.ACCEPT)">
              {{ 'lbl_AcceptLead' | translate }}
            </button>
          </div>
        </section>
      </div>
    }
  `,
  styleUrl: './new-leads.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvNewLeadsComponent {
  /** The card shows while there is an offer. */
  readonly data = input<LeadOffer>();
  /** How long the user may still answer, such as "00:04:59". */
  readonly timeRemaining = input('');
  readonly disabled = input(false);
  /** The user's answer. */
  readonly action = output<LeadOfferAction>();

  protected readonly Answer = LeadOfferAction;

  constructor() {
    holdPlaceBelow(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
  }
}
