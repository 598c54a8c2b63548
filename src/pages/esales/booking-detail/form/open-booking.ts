import {
  afterNextRender,
  computed,
  inject,
  Injectable,
  Injector,
  runInInjectionContext,
  signal,
} from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { fieldValue } from '#core/functions/lists';
import { sameMeaning } from '#core/functions/same-data';
import type { BookingChange } from '#core/models/booking-change';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import { BookingDocuments } from '#domain/booking-ui/documents/booking-documents';
import type { BookingDetailObject, BookingDetails } from '#domain/bookings/booking-details';
import { bookingState, paymentState } from '#domain/bookings/booking-state';
import { BookingService } from '#domain/bookings/booking.service';
import { FormFocus } from '#shared/fields/form-focus';
import { CHANGED_MEANWHILE } from '#shared/page/still-as-shown';
import type { BookingForm } from './booking-form';
import { EditedBooking } from './edited-booking';

/** The page's open booking: the service's reply about it, and the form. */
@Injectable()
export class OpenBooking {
  private readonly injector = inject(Injector);
  private readonly texts = inject(OrganisationTexts);
  private readonly events = inject(CommunicationService);
  private readonly bookings = inject(BookingService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly focus = inject(FormFocus);
  /** Fixed when the page starts. */
  screenMode: 'create' | 'edit' = 'create';
  /** Set once the form shows a stored booking, or has sent a new one without a reply. */
  edited?: EditedBooking;
  /** Called with each document that has changed; set where a page below shows them, too. */
  onDocumentChange?: (slot: DocumentSlot) => void;
  /** The look-up that opened the page, or a later one. */
  readonly details = signal<BookingDetailObject | undefined>(undefined);
  /** Set once it is loaded. */
  readonly form = signal<BookingForm | undefined>(undefined);
  readonly unitId = computed<Id>(() => this.details()?.UnitDetail?.Id ?? '');
  readonly unitName = computed(() => this.unitField('Name'));
  readonly unitStatusId = computed(() => this.unitField('StatusId'));
  readonly projectId = computed<Id>(() => this.form()?.source.project.Id ?? '');
  readonly documents = new BookingDocuments(() => ({
    screenMode: this.screenMode,
    projectId: this.projectId(),
    booking: this.details()?.BookingDetails,
    referenceId: this.form()?.referenceId,
    unitName: this.unitName(),
    onChange: this.onDocumentChange,
    onLost: () => this.screenMode === 'edit' && this.announce('DOCUMENTUPLOAD'),
    isStill: () => this.hasSameState(),
  }));

  /** Fills the form from a stored booking, which then counts as unchanged. The document slots stay. */
  fill(form: BookingForm, details: BookingDetailObject): void {
    this.details.set(details);
    this.form.set(form);
    this.edited = undefined;
    form.setupEditForm(details);
    // Only now: fields take their default values when they are drawn.
    afterNextRender(() => this.edit(form, details), { injector: this.injector });
  }

  /** From now on the booking in the form may be stored, and what the user changes is a correction. */
  edit(form: BookingForm, details?: BookingDetailObject): void {
    this.edited = runInInjectionContext(
      this.injector,
      () => new EditedBooking(form, this.texts.datePattern, details),
    );
  }

  /**
   * Whether the booking, which was just read again, still is what the user has seen. If not, they are told, and the form
   * shows it as it is now.
   * @param pick Returns what they decide on.
   */
  async isStill(
    now: BookingDetailObject,
    pick: (booking?: BookingDetails | null) => unknown,
  ): Promise<boolean> {
    if (sameMeaning(pick(this.details()?.BookingDetails), pick(now.BookingDetails))) return true;
    this.show(now);
    await this.focus.reveal('bookingUnitPrice');
    await this.alerts.showInfo(CHANGED_MEANWHILE);
    return false;
  }

  /** Whether the stored payments are still those from which the form was filled. */
  async hasSamePayments(): Promise<boolean> {
    const form = this.form();
    if (!form) return false;
    const { found } = await this.readAgain();
    const [before, now] = [form.bookingData(), found?.BookingDetails].map((booking) =>
      paymentState(booking, form.source.settings),
    );
    return sameMeaning(before, now);
  }

  /** Tells other screens what was done to the booking or its unit. */
  announce(type: BookingChange['type']): void {
    this.events.setBookingChanged({ type, unitId: this.unitId() });
  }

  /** The service puts the stored price into a document, so it must be the one on screen. */
  private async hasSameState(): Promise<boolean> {
    if (this.edited?.hasNewPrice()) {
      await this.alerts.showInfo('Please save the new price before the document is signed.');
      return false;
    }
    const { found, responsObj } = await this.readAgain();
    if (found) {
      const isStill = await this.isStill(found, bookingState);
      this.details.set(found); // something else may have changed, such as a buyer
      return isStill;
    }
    const failure = this.translation.translate('mesg_FailToGenerateDocument');
    await this.alerts.showError(responsObj?.Message || failure);
    return false;
  }

  private readAgain() {
    return this.bookings.retrieveBookingDetailsRoute(null, this.form()?.bookingData()?.Id);
  }

  /** What the user has entered stays. */
  private show(details: BookingDetailObject): void {
    const form = this.form();
    if (form && !this.edited?.hasChanges()) return this.fill(form, details);
    this.details.set(details);
    this.edited?.takePrice(details);
  }

  private unitField(name: string): string {
    return (fieldValue(this.details()?.UnitDetail ?? {}, name) as string | null | undefined) ?? '';
  }
}
