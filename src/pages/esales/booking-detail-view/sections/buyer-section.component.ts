import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { BuyerCardComponent } from '#domain/booking-ui/buyer-card/buyer-card.component';
import { RowGroupComponent } from '#domain/booking-ui/row-group/row-group.component';
import type { BookingFacts } from '#domain/booking-ui/shown-booking/booking-facts';
import { commonBuyerGroups, reissueGroup } from './people-rows';

/** A booking's buyers, what they share, and its newest reissue. */
@Component({
  selector: 'app-buyer-section',
  imports: [BuyerCardComponent, RowGroupComponent, TranslatePipe],
  template: `
    @for (buyer of facts().booking.Buyers; track $index) {
      <app-buyer-card [facts]="facts()" [buyer]="buyer" [index]="$index" />
    }
    @for (group of groups(); track $index) {
      <app-row-group class="card" [heading]="group.title" [rows]="group.rows" />
    }
    @if (lastReissue(); as last) {
      <section id="idReissueDiv" class="card">
        <div class="nv-heading">
          <h2 class="nv-title">{{ last.title }}</h2>
          @if (last.canChange) {
            <button type="button" class="nv-more" (click)="reissue.emit()">
              {{ 'lbl_Reissue' | translate }}
              <i class="owicon-arrow-right" aria-hidden="true"></i>
            </button>
          }
        </div>
        <app-row-group [rows]="last.rows" />
      </section>
    }
  `,
  styleUrl: './section.scss',
  styles: `
    .nv-heading {
      margin-block: -10px;
    }

    @media (max-width: 958.98px) {
      i {
        display: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BuyerSectionComponent {
  readonly facts = input.required<BookingFacts>();
  /** The user wants to add or cancel a reissue. */
  readonly reissue = output();

  protected readonly groups = computed(() => commonBuyerGroups(this.facts()));
  protected readonly lastReissue = computed(() => reissueGroup(this.facts()));
}
