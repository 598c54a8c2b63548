import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { ApprovalState, BookingPageType } from '#core/constants/booking-codes';
import { UnitStatus } from '#core/constants/unit-codes';
import { textColourOn } from '#core/functions/colours';
import { sameId } from '#core/functions/ids';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { CardAnswer } from '../approval/approval-answers';
import type { ShownTransaction } from '../approval/booking-transaction';

/** A request with its two answers, or a transaction to look at. */
@Component({
  selector: 'app-nv-approval-card',
  imports: [TranslatePipe],
  templateUrl: './approval-card.component.html',
  styleUrl: './approval-card.component.scss',
  host: { class: 'nv-card nv-list-item', role: 'article', '[attr.aria-label]': 'data().UnitName' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvApprovalCardComponent {
  readonly data = input.required<ShownTransaction>();
  readonly page = input.required<BookingPageType>();
  /** Approve or Reject was pressed. */
  readonly action = output<CardAnswer>();
  /** The card was tapped anywhere else. */
  readonly detail = output<{ data: ShownTransaction }>();

  protected readonly isApproval = computed(() => this.page() === BookingPageType.Approval);
  protected readonly isHold = computed(() => sameId(this.data().Status, UnitStatus.ON_HOLD));
  protected readonly isDenied = computed(() => this.logged(ApprovalState.Deny));
  protected readonly isApproved = computed(() => this.logged(ApprovalState.Approve));
  protected readonly chipColour = computed(() => textColourOn(this.data().Color?.Background));
  protected readonly agents = computed(() => {
    const { IsManager, AgentName, AgentName2 } = this.data();
    return IsManager && !this.isApproval() ? [AgentName, AgentName2].filter(Boolean) : [];
  });

  private logged(state: ApprovalState): boolean {
    return sameId(this.data().AuditLog?.StatusAction, state);
  }
}
