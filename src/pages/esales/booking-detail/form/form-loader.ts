import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { CallingCodes } from '#core/contacts/calling-codes';
import { ErrorLog } from '#core/feedback/error-log';
import { LoadingService } from '#core/feedback/loading.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { StatusSetting } from '#core/models/locale-settings';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { type BookFormConfig, withoutEmptyEntries } from '#domain/bookings/book-form-config';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import { BookingService } from '#domain/bookings/booking.service';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { isOn } from '#domain/documents/slots';
import { Money } from '#domain/pricing/money';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { load } from '#shared/page/load';
import { BookingForm } from './booking-form';
import { FormAlerts } from './form-alerts';
import { FormExit } from './form-exit';
import { HoldCountdown } from './hold-countdown';
import { OpenBooking } from './open-booking';

/** Creates the form from the selected project's settings and the look-up of the unit or booking. */
@Injectable()
export class FormLoader {
  private readonly booking = inject(OpenBooking);
  private readonly exit = inject(FormExit);
  private readonly countdown = inject(HoldCountdown);
  private readonly alerts = inject(FormAlerts);
  private readonly bookings = inject(BookingService);
  private readonly projects = inject(ProjectService);
  private readonly unitStatuses = inject(UnitStatuses);
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly callingCodes = inject(CallingCodes);
  private readonly texts = inject(OrganisationTexts);
  private readonly loading = inject(LoadingService);
  private readonly errorLog = inject(ErrorLog);
  private readonly page = inject(DestroyRef);
  private readonly statuses = signal<readonly StatusSetting[]>([]);

  /** The organisation's names for the statuses of bookings. */
  readonly bookingStatuses = this.statuses.asReadonly();
  /** Loads the sales representatives into a form. When that fails, the form goes on without them. */
  readonly saleRepList = load(
    (form: BookingForm) =>
      this.bookings.getSalesRepForBooking({
        BookingId: form.bookingData()?.Id,
        UnitInterestId: null,
      }),
    { onLoaded: (reply, form) => form.sellers.offer(reply?.AgentLists) },
  );

  /**
   * Creates the form for the opener's look-up: a free unit, or a stored booking. If there is only a booking's id, it
   * looks up the booking itself. If that fails, the page closes.
   */
  async loadBookingDetail(found?: BookingDetailObject, bookingId?: Id): Promise<void> {
    this.booking.screenMode = found?.BookingDetails?.Id || bookingId ? 'edit' : 'create';
    if (!this.projects.selectedProject) return this.exit.navigateBack();
    const details = found ?? (bookingId && (await this.lookUp(bookingId)));
    if (this.exit.hasEnded) return;
    if (!details) return this.giveUp('lbl_ErrorProcessingRequest');

    this.booking.details.set(details);
    if (this.booking.screenMode === 'create')
      this.countdown.start(details.UnitDetail?.UnitHoldStatusDet?.SecondsLeft);
    await this.loading.whileReading(this.setUp(details), this.page);
  }

  /** Looks a booking up and selects its project. If that fails, it says why and closes the page. */
  private async lookUp(bookingId: Id): Promise<BookingDetailObject | undefined> {
    const { found, errorMessage, propertyId } = await this.bookings.retrieveBookingDetailsRoute(
      null,
      bookingId,
      null,
      this.page,
    );
    if (this.exit.hasEnded) return undefined;
    if (!found) {
      void this.alerts.refusal(errorMessage);
      this.exit.navigateBack();
      return undefined;
    }
    const isSelected = await this.loading.whileReading(this.selectProject(propertyId), this.page);
    if (!isSelected && !this.exit.hasEnded) this.giveUp('lbl_ErrorProjectNotFound');
    return found;
  }

  /** The form books under the selected project. */
  private async selectProject(id: Id): Promise<boolean> {
    if (sameId(this.projects.selectedProject?.Id, id)) return true;
    return this.projects.checkAndSetSelectedProject(id, this.page).catch(() => false);
  }

  private async setUp(details: BookingDetailObject): Promise<void> {
    const [hasSettings] = await Promise.all([
      this.projects.loadBookFormSetting(),
      this.loadStatuses(),
    ]);
    if (this.page.destroyed) return;
    const project = this.projects.selectedProject;
    if (!hasSettings || !project?.BookingSetting) return this.giveUp('lbl_ErrorProcessingRequest');

    const form = this.newForm(project, withoutEmptyEntries(project.BookingSetting), details);
    this.booking.documents.documentList.set(
      (details.Documents ?? []).filter(({ AllowUpload }) => isOn(AllowUpload)),
    );
    const representatives = this.saleRepList.run(form);
    if (form.isNew) return this.booking.form.set(form);
    // Their default would reach the form later, and count as a change by the user.
    await representatives;
    if (!this.page.destroyed) this.fill(form, details);
  }

  private async loadStatuses(): Promise<void> {
    const stored = this.globals.dbget(Stored.BookingStatusSettings);
    // Without them only names are missing.
    await Promise.allSettled([
      this.unitStatuses.load(),
      stored.then((list) => this.statuses.set(list)),
    ]);
  }

  private newForm(
    project: ProjectRecord,
    settings: BookFormConfig,
    details: BookingDetailObject,
  ): BookingForm {
    const mode = this.booking.screenMode;
    const { translate } = this.translation;
    return new BookingForm({
      mode,
      project,
      settings,
      details,
      translate,
      unitId: this.booking.unitId(),
      money: Money.of(project, this.texts.culture()),
      // A new booking has no status yet to name its date after.
      dateLabels: bookingDateLabels(mode === 'edit' ? this.unitStatuses.list() : [], translate),
      callingCodes: this.callingCodes.codes(),
      proofLink: (name, paymentId) =>
        this.bookings.getPaymentDocumentLink(project.Id, name, paymentId),
    });
  }

  private fill(form: BookingForm, details: BookingDetailObject): void {
    try {
      this.booking.fill(form, details);
    } catch (error) {
      this.errorLog.write(String(error));
      void this.alerts.error('mesg_ErrorLoadBookingInEdit');
    }
  }

  private giveUp(key: string): void {
    void this.alerts.error(key);
    this.exit.navigateBack();
  }
}
