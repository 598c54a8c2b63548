import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { PartTitleComponent } from '#domain/booking-ui/part-title/part-title.component';
import { SumLinesComponent } from '#domain/booking-ui/sum-lines/sum-lines.component';
import type { BookingDeposits } from '../../form/deposits/booking-deposits';
import { depositBreakdown, expectedLines } from './deposit-lines';
import { PartialDepositsComponent } from './partial-deposits.component';
import { SingleDepositComponent } from './single-deposit.component';

/** The deposit of a booking, and how much of the expected amount is still outstanding. */
@Component({
  selector: 'app-deposit-section',
  imports: [
    PartialDepositsComponent,
    PartTitleComponent,
    SingleDepositComponent,
    SumLinesComponent,
    TranslatePipe,
  ],
  template: `
    @let all = deposits();
    <div>
      <app-part-title [text]="all.term" />
      <app-sum-lines [lines]="expected()" />
      @if (all.single; as deposit) {
        <app-single-deposit class="nv-fields" [deposit]="deposit" [money]="all.source.money" />
      }
      @if (all.partial; as parts) {
        <app-partial-deposits [deposits]="parts" [term]="all.term" [screenMode]="all.source.mode" />
      }
    </div>
    @if (breakdown(); as sum) {
      <div class="sum">
        <app-part-title [text]="all.term + ' ' + ('lbl_Breakdown' | translate)" />
        <app-sum-lines [lines]="sum.lines" [total]="sum.total" [owed]="all.outstanding() !== 0" />
      </div>
    }
  `,
  styleUrl: '../_sum-beside-fields.scss',
  host: { id: 'bookingDeposit' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DepositSectionComponent {
  readonly deposits = input.required<BookingDeposits>();

  protected readonly expected = computed(() => expectedLines(this.deposits()));
  protected readonly breakdown = computed(() => depositBreakdown(this.deposits()));
}
