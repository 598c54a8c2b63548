import { signal } from '@angular/core';
import { newGuid } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetailObject, BookingDetails } from '#domain/bookings/booking-details';
import type { BookingDateConfig } from '#domain/bookings/date-labels';
import { isOn } from '#domain/documents/slots';
import type { Money } from '#domain/pricing/money';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { BookingBallot } from './ballot';
import { BookingBuyers } from './buyers';
import { ConfiguredSections } from './configured-sections';
import { BookingDates } from './dates';
import { BookingDeposits } from './deposits/booking-deposits';
import { BookingPrice } from './price/booking-price';
import { BookingSellers } from './sellers';

/** What a form is created from. */
export interface FormSource {
  mode: 'create' | 'edit';
  project: ProjectRecord;
  settings: BookFormConfig;
  /** The look-up that opened the form. */
  details: BookingDetailObject;
  unitId: Id;
  money: Money;
  dateLabels: BookingDateConfig;
  callingCodes: readonly string[];
  translate: Translate;
  /** Returns the address of a stored deposit's proof. */
  proofLink: (documentName?: Id | null, paymentId?: Id | null) => string;
}

/**
 * Everything that the user enters, in parts that each keep their own values. It sends no requests and has no display.
 */
export class BookingForm {
  readonly price: BookingPrice;
  readonly deposits: BookingDeposits;
  readonly dates: BookingDates;
  readonly sellers: BookingSellers;
  readonly ballot: BookingBallot;
  readonly buyers: BookingBuyers;
  readonly sections: ConfiguredSections;
  /** Ties the documents that are uploaded for a new booking to it. */
  readonly referenceId: string | null;
  private readonly booking = signal<BookingDetails | undefined>(undefined);

  /** The stored booking that is edited. */
  readonly bookingData = this.booking.asReadonly();

  constructor(readonly source: FormSource) {
    const { mode, project, settings, details, money, translate } = source;
    const config = settings.BookingConfig;
    this.referenceId = mode === 'create' ? newGuid() : null;
    if (mode === 'edit') this.booking.set(details.BookingDetails ?? undefined);
    this.price = new BookingPrice({ money, settings, details, mode, translate });
    this.deposits = new BookingDeposits({
      money,
      settings,
      mode,
      translate,
      price: this.price.purchasePrice,
    });
    this.dates = new BookingDates(source.dateLabels, isOn(config?.AllowEditBookingRequestDate));
    this.sellers = new BookingSellers(settings);
    this.ballot = new BookingBallot(
      isOn(project.SettingJsonObj?.[0]?.EnableBallotSearchInBooking),
      translate,
    );
    this.buyers = new BookingBuyers(config, source.callingCodes);
    this.sections = new ConfiguredSections(config);
  }

  get isNew(): boolean {
    return !this.booking();
  }

  /** Only a new booking asks for its ballot. */
  get showsBallot(): boolean {
    return this.isNew && this.ballot.enableBallot;
  }

  /** Takes the status that the booking is stored with now. What was entered stays; a new booking is no longer new. */
  takeStatus({ Id, Status }: BookingDetails): void {
    this.booking.update((booking) => ({ ...booking, Id, Status }));
  }

  /** Replaces all values with those of a stored booking. */
  setupEditForm(details: BookingDetailObject): void {
    const booking = details.BookingDetails;
    if (!booking) return;
    const { callingCodes, proofLink } = this.source;
    this.booking.set(booking);
    this.price.fill(details);
    this.sections.fill(booking, callingCodes);
    this.buyers.fill(booking.Buyers);
    this.deposits.fill(booking, callingCodes, proofLink);
    this.sellers.fill(booking);
    this.ballot.choose(booking);
    this.dates.fill(booking);
    if (booking.BallotDetailId) this.buyers.restrictToBallot();
  }
}
