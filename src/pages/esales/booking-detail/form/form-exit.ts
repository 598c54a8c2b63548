import { DestroyRef, ElementRef, inject, Injectable } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { UnitStatus } from '#core/constants/unit-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { OpenForms } from '#core/feedback/open-forms';
import { sameId } from '#core/functions/ids';
import { fieldValue } from '#core/functions/lists';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { bookingViewLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import { BookingService } from '#domain/bookings/booking.service';
import { UnitService } from '#domain/units/unit.service';
import { FormFocus } from '#shared/fields/form-focus';
import { pageNavigator } from '#shared/page/page-navigator';
import { whileShown } from '#shared/page/while-shown';
import { modalCloser } from '#shared/util/modal-content';
import { FormAlerts } from './form-alerts';
import { OpenBooking } from './open-booking';

/** Every way to leave the form: the question before it, and the release of the unit's hold. */
@Injectable()
export class FormExit {
  private readonly booking = inject(OpenBooking);
  private readonly alerts = inject(FormAlerts);
  private readonly focus = inject(FormFocus);
  private readonly bookings = inject(BookingService);
  private readonly units = inject(UnitService);
  private readonly loading = inject(LoadingService);
  private readonly navigator = pageNavigator();
  /** Opens pages also after the form's modal has closed. */
  private readonly pages = inject(PageNavigator);
  private readonly closeModal = modalCloser();
  private ended = false;
  private wasLeft = false;
  /** A question is open or a request is pending. */
  private isBusy = false;

  /** The form is a page of its own, not a modal. */
  readonly isRouted = !!inject(IonRouterOutlet, { optional: true });
  /** A page of the form's own is about to cover it, or does. */
  closeViaBackBtn = false;
  /** The service doesn't find the booking any more. The page below learns it when the form closes, and then leaves, too. */
  isBookingGone = false;

  constructor() {
    whileShown(() => {
      this.closeViaBackBtn = false;
      // Ionic keeps a page alive under the next one. A form whose unit was released must not show again.
      if (this.ended && this.isRouted && this.wasLeft) setTimeout(() => this.navigator.back());
      return () => (this.wasLeft = true);
    });
    const removeForm = inject(OpenForms).add({
      element: inject<ElementRef<HTMLElement>>(ElementRef).nativeElement,
      isFilled: () => this.isFilled(),
      ask: () => this.showConfirmToClose(),
      asksWhenCovered: () => !this.closeViaBackBtn,
    });
    inject(DestroyRef).onDestroy(() => {
      this.ended = true;
      removeForm();
      if (this.isBookingGone) this.booking.announce(BookingAction.CANCEL);
    });
  }

  /** The form has closed, or its unit was released: it sends nothing more. */
  get hasEnded(): boolean {
    return this.ended;
  }

  /** Runs a task during which the form can't be left, and no second task starts. Resolves with nothing then. */
  async exclusively<T>(task: () => Promise<T>): Promise<T | undefined> {
    if (this.isBusy || this.ended) return undefined;
    this.isBusy = true;
    try {
      return await task();
    } finally {
      this.isBusy = false;
    }
  }

  /** For the close button, Escape, and Back over the modal. */
  async showConfirmToCloseBackBtn(): Promise<void> {
    this.focus.finishTyping();
    const leaves =
      !this.isFilled() || (await this.ask('mesg_title_CloseBookingForm', 'warning-class'));
    if (leaves) this.navigateBack();
  }

  /**
   * Asks before the page changes, over a modal as its close button does. Resolves with whether the form may be left.
   */
  async showConfirmToClose(): Promise<boolean> {
    if (!this.isRouted) {
      await this.showConfirmToCloseBackBtn();
      return this.ended;
    }
    const leaves = await this.ask('lbl_Warning');
    if (leaves && this.isNew) this.ended = true;
    return leaves;
  }

  /** Closes the form, once only and without a question. */
  navigateBack(): void {
    if (this.ended) return;
    this.ended = true;
    if (this.isRouted) this.navigator.back();
    else this.closeModal();
  }

  /** Closes the form after the service has released the unit by itself. */
  closeExpired(): void {
    this.booking.announce('CLOSE');
    this.navigateBack();
  }

  /** Closes the form, and opens the view of a booking in its place. */
  async openBooking(bookingId: Id): Promise<void> {
    const view = bookingViewLink.at({ bookingId });
    if (!this.isRouted) {
      this.navigateBack();
      await this.pages.open(view);
    } else if (!this.ended) {
      this.ended = true;
      await this.navigator.open(view, undefined, { replace: true });
    }
  }

  private get isNew(): boolean {
    return this.booking.screenMode === 'create';
  }

  /** Whether closing would lose anything: a new booking holds its unit. */
  private isFilled(): boolean {
    return !this.ended && (this.isBusy || this.isNew || !!this.booking.edited?.hasChanges());
  }

  /** Asks, and then releases the unit. Resolves with whether the form is to close now. */
  private async ask(newTitleKey: string, styleClass = ''): Promise<boolean> {
    const leaves = await this.exclusively(async () => {
      const agreed = await (this.isNew
        ? this.alerts.confirmRelease(newTitleKey)
        : this.alerts.confirmDiscard(styleClass));
      if (agreed) await this.releaseUnit();
      // The hold has expired in the meantime, and the form is already closed.
      return agreed && !this.ended;
    });
    return !!leaves;
  }

  /** Releases the hold of a new booking, unless the unit has been booked in the meantime, here or on another device. */
  private async releaseUnit(): Promise<void> {
    // After the hold has expired, somebody else may have the unit.
    if (!this.isNew || this.ended) return;
    const UnitId = this.booking.unitId();
    const { found, responsObj } = await this.bookings.retrieveBookingDetailsRoute(UnitId);
    if (!found) return void this.alerts.refusal(responsObj?.Message);
    if (isStillHeld(found) && !this.ended) {
      const request = this.units.updateUnitStatus({ UnitId, StatusId: UnitStatus.AVAILABLE });
      const reply = await this.loading.during(request).catch(() => undefined);
      const refusal = reply?.Message;
      if (!hasCode(reply, ResponseCode.PASS)) void this.alerts.refusal(refusal);
    }
    // Also after a failure: the unit may have been released all the same.
    this.booking.announce('CLOSE');
  }
}

/** Whether there is a hold to release. A booked unit must not be freed, and the service refuses to free a free one. */
function isStillHeld({ BookingDetails, UnitDetail }: BookingDetailObject): boolean {
  if (BookingDetails?.Id) return false;
  const status = fieldValue(UnitDetail ?? {}, 'StatusId') as Id | undefined;
  return !!UnitDetail?.UnitHoldStatusDet?.SecondsLeft || !sameId(status, UnitStatus.AVAILABLE);
}
