import { inject } from '@angular/core';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { NvBookingRejectreasonComponent } from './reject-reason.component';

/** Asks why a request is rejected. Create it in an injection context. */
export class RejectReasonPrompt {
  private readonly modals = inject(Modals);
  private readonly translation = inject(TranslationService);
  /**
   * By booking. The modal closes before its reason is sent, and after a failure the user shouldn't have to type it
   * again.
   */
  private readonly given = new Map<Id, string>();

  /**
   * Resolves with the reason, or with nothing when the user leaves the modal.
   * @param about names the unit
   */
  async ask(PropertyId: Id, BookingId: Id, about: string): Promise<string | undefined> {
    const { data: result } = await this.modals.ask(NvBookingRejectreasonComponent, {
      data: { PropertyId, BookingId, Details: this.given.get(BookingId) ?? '' },
      title: this.translation.translate('lbl_RejectRequest'),
      about,
    });
    if (result?.closeType !== 'submit') return undefined;
    this.given.set(BookingId, result.data.Details);
    return result.data.Details;
  }

  /** Call it once the request has been answered: a later one of the same booking starts without a reason. */
  forget(BookingId: Id): void {
    this.given.delete(BookingId);
  }
}
