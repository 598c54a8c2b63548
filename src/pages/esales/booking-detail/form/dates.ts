import { computed, signal, type WritableSignal } from '@angular/core';
import { dateOrAsIs, formatDateAs, readDayAndTime } from '#core/functions/dates';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingDateConfig } from '#domain/bookings/date-labels';
import { asDate } from '#shared/pickers/date-time/typed-date';

/** The dates of a booking, by their names in a request. */
type DateName = 'BookingDate' | 'ReserveDate' | 'SpaDate' | 'SpDate';

/** A date field of the form. */
export interface BookingDate {
  name: DateName;
  elementId: string;
  label: string;
  value: WritableSignal<Date | null>;
  /** The last check found no date in it. */
  isMarked: WritableSignal<boolean>;
  isShown: boolean;
  /** A disabled date is never invalid, and is sent as null. */
  isEditable: boolean;
  /** The time of day that is sent with it, as "09:30:00"; without one, the time of sending. */
  time?: string;
}

const elementIds: Readonly<Record<DateName, string>> = {
  BookingDate: 'bookingDate',
  ReserveDate: 'BookReserveDate',
  SpaDate: 'BookSpaDate',
  SpDate: 'BookSpaStampDate',
};

/** A date as requests carry it, such as "2024-3-5T14:07:09". */
function getDateParameter(date: Date | null, time = timeOfDay(new Date())): string | null {
  return date && `${dateOrAsIs(date, 'yyyy-M-d')}T${time}`;
}

/** The date fields: the booking date of a new booking, or the dates that a stored one has. */
export class BookingDates {
  private readonly dates = signal<readonly BookingDate[]>([]);

  /** In the order of the screen. */
  readonly shown = computed(() => this.dates().filter(({ isShown }) => isShown));

  constructor(
    private readonly labels: BookingDateConfig,
    isEditable: boolean,
  ) {
    this.dates.set([dateField('BookingDate', labels.BookLabel, new Date(), { isEditable })]);
  }

  /** Takes the dates of a stored booking. */
  fill(booking: BookingDetails): void {
    const { ReserveLabel, BookLabel, SPASignLabel, SPAStampLabel } = this.labels;
    const now = new Date();
    // Fixed here, so that the unchanged form produces the same record each time.
    const timeOf = (text?: string | null) =>
      /T(\d\d:\d\d:\d\d)/.exec(text ?? '')?.[1] ?? timeOfDay(readDayAndTime(text) ?? now);
    const stored = (
      name: DateName,
      label: string,
      text?: string | null,
      mayEdit?: boolean,
      time = timeOf(text),
    ) => {
      const isEditable = !!booking.AllowEdit && !!mayEdit;
      return text ? dateField(name, label, readDayAndTime(text), { isEditable, time }) : undefined;
    };

    // With the present time, each reading of the booking would look like a change by others.
    const time = timeOf(booking.RequestDateTime || booking.BookDate);
    const dates = [
      stored('ReserveDate', ReserveLabel, booking.ReserveDate, booking.AllowReservedDateEdit),
      stored('BookingDate', BookLabel, booking.BookDate, booking.AllowSoldDateEdit, time) ??
        // A booking that isn't sold yet sends today, without showing it.
        dateField('BookingDate', BookLabel, now, { isShown: false, time }),
      booking.ShowSPASign &&
        stored('SpaDate', SPASignLabel, booking.SpaDate, booking.AllSPASignDateEdit),
      booking.ShowSPStamp &&
        stored('SpDate', SPAStampLabel, booking.SpDate, booking.AllowSPDateEdit),
    ];
    this.dates.set(dates.filter((date) => !!date));
  }

  /** Marks the dates that are missing, and returns them. */
  markMissing(): BookingDate[] {
    for (const date of this.dates()) date.isMarked.set(date.isEditable && !asDate(date.value()));
    return this.dates().filter(({ isMarked }) => isMarked());
  }

  /** Sends the present time of day from now on, so that the unchanged form produces the same record each time. */
  fixTime(): void {
    const now = timeOfDay(new Date());
    for (const date of this.dates()) date.time ??= now;
  }

  requestValues(): Partial<Record<DateName, string | null>> {
    return Object.fromEntries(
      this.dates().map(({ name, value, isEditable, time }) => [
        name,
        isEditable ? getDateParameter(value(), time) : null,
      ]),
    );
  }
}

function dateField(
  name: DateName,
  label: string,
  value: Date | null,
  options: Partial<Pick<BookingDate, 'isShown' | 'isEditable' | 'time'>>,
): BookingDate {
  const state = { value: signal(value), isMarked: signal(false) };
  return {
    name,
    label,
    elementId: elementIds[name],
    isShown: true,
    isEditable: true,
    ...state,
    ...options,
  };
}

function timeOfDay(date: Date): string {
  return formatDateAs(date, 'HH:mm:ss');
}
