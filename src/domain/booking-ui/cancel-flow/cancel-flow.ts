import { inject, Injectable } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import {
  type CancelReasonResult,
  NvBookingCancelreasonComponent,
} from '../cancel-reason/cancel-reason.component';
import { ShownBooking } from '../shown-booking/shown-booking';
import { type StatusChange, StatusChanges } from './status-changes';

/** The reason for a cancellation: a listed one, the user's own words, or neither. */
interface CancelChoice {
  selected?: { Value: Id } | null;
  reason?: string | null;
}

/** Cancels the booking on a page, or asks a manager to. List it in the page's `providers`. */
@Injectable()
export class CancelFlow {
  private readonly shown = inject(ShownBooking);
  private readonly changes = inject(StatusChanges);
  private readonly bookings = inject(BookingService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  /** The modal closes before its answer is sent, and after a failure the user shouldn't have to type it again. */
  private earlier?: CancelReasonResult;

  /** Asks the project's question and then for a reason, and sends the cancellation. */
  cancel(action: BookingAction): Promise<void> {
    return this.changes.make(async () => {
      if (!(await this.changes.confirmAction(action))) return undefined;
      const choice = await this.openCancelModal();
      return choice?.selected ? this.cancellation(choice, action) : undefined;
    });
  }

  /** The request of a cancellation. */
  cancellation({ selected, reason }: CancelChoice, action: BookingAction): StatusChange {
    const why = {
      CancelReasonId: selected && Number(selected.Value) > 0 ? selected.Value : null,
      CancelReason: reason || null,
    };
    return {
      type: action,
      request: (BookingId) =>
        action === BookingAction.CANCELPRERESERVE
          ? this.bookings.cancelRequestBooking({ BookingId, ...why })
          : this.bookings.CancelApprovedBooking({ BookingId, ...why }),
      success: { toast: 'mesg_SuccessCancelBooking' },
      failure: 'mesg_FailToCancelBooking',
    };
  }

  private async openCancelModal(): Promise<CancelChoice | null | undefined> {
    const { AgencyConfig, PropertyConfig } = this.shown.settings();
    const data = AgencyConfig?.CancelReason ?? [];
    const title = this.translation.translate('lbl_CancelFreeUnit');
    // With no reasons to choose from, a required one would make cancelling impossible.
    const reasonRequired = data.length > 0 && !!PropertyConfig?.RequireCancelReason;
    try {
      const result = await this.modals.ask(
        NvBookingCancelreasonComponent,
        { data, title, about: this.shown.title(), reasonRequired, earlier: this.earlier },
        { backdropDismiss: true },
      );
      this.earlier = result.data?.data ?? this.earlier;
      return result.data?.data;
    } catch {
      await this.alerts.showError(this.translation.translate('mesg_FailToLoadCancelReason'));
      return undefined;
    }
  }
}
