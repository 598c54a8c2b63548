import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import { TranslationService } from '#core/translation/translation.service';
import { bookingSearchLink, reservationLink } from '#domain/bookings/booking-links';
import type { BookingSearchReply } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';

/** Finds a reservation by its reference and the buyer's e-mail address. A link with both needs no tap. */
@Component({
  selector: 'app-booking-search',
  imports: [PAGE_FRAME, IonButtons, IonMenuButton, TextFieldComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (rootPage()) {
          <ion-buttons slot="start"><ion-menu-button /></ion-buttons>
        } @else {
          <app-nv-back-button slot="start" />
        }
        <ion-title>Manage Booking</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <form id="frmBookingSearch" novalidate (submit)="$event.preventDefault(); onSearch()">
        <div class="nv-fields">
          <app-text-field
            id="BookingId"
            name="BookingId"
            label="Booking ID*"
            [(text)]="reference"
          />
          <app-text-field id="Email" name="Email" kind="email" label="Email*" [(text)]="email" />
        </div>
        <div class="nv-foot">
          <button type="submit" class="nv-button">{{ 'lbl_Search' | translate }}</button>
        </div>
      </form>
    </ion-content>
  `,
  styleUrl: '../../../shared/page/column-page.scss',
  styles: '.nv-fields { margin-block: var(--nv-2) var(--nv-5); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingSearchPage {
  private readonly bookings = inject(BookingService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly state = pageState(bookingSearchLink);

  protected readonly rootPage = computed(() => !this.state() || !!this.state()?.rootPage);
  protected readonly reference = signal('');
  protected readonly email = signal('');

  private readonly lookUp = send(
    (BookingId: string, Email: string) =>
      this.bookings.getBookingSearch({ SearchOption: { BookingId, Email } }),
    {
      onReply: (reply) => this.open(reply),
      onError: () => this.toasts.presentToast('error when  booking search'),
    },
  );

  constructor() {
    addBreadcrumb();
    drawsOwnBreadcrumbs();
    const query = inject(ActivatedRoute).snapshot.queryParamMap;
    const [reference, email] = [query.get('bookingref'), query.get('email')];
    if (!reference || !email) return;
    this.reference.set(reference);
    this.email.set(email);
    void this.onSearch();
  }

  protected onSearch(): Promise<void> {
    return this.reference() && this.email()
      ? this.lookUp(this.reference(), this.email())
      : this.alerts.showError(this.translation.translate('txt_EnterRequiredDetails'));
  }

  private open(reply: BookingSearchReply): Promise<unknown> {
    const bookingId = hasCode(reply, ResponseCode.PASS, '300') && reply.BookingId;
    return bookingId
      ? this.navigator.open(reservationLink.at({ bookingId }))
      : this.alerts.showMessage(reply);
  }
}
