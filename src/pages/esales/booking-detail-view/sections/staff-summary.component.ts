import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { RowGroupComponent } from '#domain/booking-ui/row-group/row-group.component';
import type { BookingFacts } from '#domain/booking-ui/shown-booking/booking-facts';
import { BookingSummaryComponent } from '#domain/booking-ui/summary/booking-summary.component';
import { DepositCardComponent } from './deposit-card.component';
import { depositView } from './deposit-rows';
import { agencyGroup, salesRepGroups } from './people-rows';

/** A booking's summary as the sales team sees it: with who sold the unit, and the deposit. */
@Component({
  selector: 'app-staff-summary',
  imports: [BookingSummaryComponent, DepositCardComponent, RowGroupComponent],
  template: `
    <app-booking-summary [facts]="facts()" />
    @if (agency(); as agency) {
      <app-row-group class="card" [heading]="agency.title" [rows]="agency.rows" />
    }
    <section class="card">
      @for (salesRep of salesReps(); track $index) {
        <app-row-group [heading]="salesRep.title" [rows]="salesRep.rows" />
      }
    </section>
    @if (deposit(); as deposit) {
      <app-deposit-card [deposit]="deposit" />
    }
  `,
  styleUrl: './section.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StaffSummaryComponent {
  readonly facts = input.required<BookingFacts>();

  protected readonly agency = computed(() => agencyGroup(this.facts()));
  protected readonly salesReps = computed(() => salesRepGroups(this.facts()));
  protected readonly deposit = computed(() => depositView(this.facts()));
}
