import { computed, inject, Injectable } from '@angular/core';
import { ApproveActions, BookingAction } from '#core/constants/booking-codes';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { CancelFlow } from '#domain/booking-ui/cancel-flow/cancel-flow';
import {
  isCancelAction,
  type StatusButtons,
  statusButtons,
} from '#domain/booking-ui/cancel-flow/status-buttons';
import { StatusChanges } from '#domain/booking-ui/cancel-flow/status-changes';
import { RejectReasonPrompt } from '#domain/booking-ui/reject-reason/reject-reason-prompt';
import { ShownBooking } from '#domain/booking-ui/shown-booking/shown-booking';
import { BookingService } from '#domain/bookings/booking.service';
import { needsReason, statusChangeOf } from './status-requests';

/** The buttons that move a booking on. The service alone decides which ones there are. */
@Injectable()
export class StatusActions {
  private readonly shown = inject(ShownBooking);
  private readonly changes = inject(StatusChanges);
  private readonly cancelFlow = inject(CancelFlow);
  private readonly bookings = inject(BookingService);
  private readonly globals = inject(GlobalService);
  private readonly rejectReason = new RejectReasonPrompt();
  private readonly translation = inject(TranslationService);

  readonly buttons = computed((): StatusButtons => {
    const buttons = statusButtons(this.shown.buttons());
    if (!this.globals.isQDR || buttons.primary?.Type !== BookingAction.SOLD) return buttons;
    const Label = this.translation.translate('QDR_btn_BookingMarkSold');
    return { ...buttons, primary: { ...buttons.primary, Label } };
  });

  /** Runs an action from its question to its reply. Until then, further taps do nothing. */
  readonly onButtonClick = oneAtATime(async (action: BookingAction) => {
    if (this.shown.isLeaving) return;
    if (isCancelAction(action)) return this.cancelFlow.cancel(action);
    await this.changes.make(async () => {
      if (!(await this.confirm(action))) return undefined;
      const reason = needsReason(action) ? await this.showRejectTransaction() : null;
      return reason === undefined ? undefined : statusChangeOf(action, reason, this.bookings);
    });
  });

  private confirm(action: BookingAction): Promise<boolean> {
    if (!ApproveActions.includes(action)) return this.changes.confirmAction(action);
    const question = this.translation.translate('mesg_ApproveBooking_Confirmation');
    return this.changes.confirm(undefined, question);
  }

  /** Asks why a request is rejected; resolves with nothing when the user leaves the modal. */
  private showRejectTransaction(): Promise<string | undefined> {
    const { project, booking, title } = this.shown;
    return this.rejectReason.ask(project()?.Id ?? '', booking()?.Id ?? '', title());
  }
}
