import {
  displayDate,
  type FieldRow,
  filledRows,
  type RowGroup,
  sectionAt,
  withoutDepositFields,
} from '#domain/bookings/field-rows';
import type { BookingFacts } from '../shown-booking/booking-facts';
import { addonTerm } from './price-breakdown';

/** The dates that a booking has, its price, and the discounts and add-ons that were chosen. */
export function transactionRows(facts: BookingFacts): FieldRow[] {
  const { booking, dateLabels, datePattern, translate } = facts;
  const dateRow = (label: string, date: string | false | null | undefined) =>
    date ? [{ label, value: displayDate(date, datePattern) }] : [];
  const listRow = (label: string, names: (string | undefined)[] | undefined) =>
    names?.length ? [{ label, value: names.join(', ') }] : [];
  const priceUsed = booking.PriceUsed ? ` ( ${booking.PriceUsed} )` : '';

  return [
    ...dateRow(dateLabels.ReserveLabel, booking.ReserveDate),
    ...dateRow(dateLabels.BookLabel, booking.BookDate),
    ...dateRow(dateLabels.SPASignLabel, booking.ShowSPASign && booking.SpaDate),
    ...dateRow(dateLabels.SPAStampLabel, booking.ShowSPStamp && booking.SpDate),
    { label: translate('lbl_Price'), value: `${booking.FormatPrice ?? ''}${priceUsed}` },
    ...listRow(
      translate('lbl_DiscountSelection'),
      booking.Discounts?.map(({ Title, Quantum, QuantumFormated }) =>
        Number(Quantum) ? `${Title} (${QuantumFormated})` : Title,
      ),
    ),
    ...listRow(
      `${addonTerm(facts)} ${translate('lbl_Selection')}`,
      booking.AddonsBooked?.map(({ DisplayName }) => DisplayName),
    ),
  ];
}

/** The additional information, the ballot and the project's own section, each where the booking has values for it. */
export function summaryGroups(facts: BookingFacts): RowGroup[] {
  const { booking, settings, translate } = facts;
  const additional = withoutDepositFields(settings.BookingConfig?.SummaryTransctionFields);
  const custom = sectionAt(settings.BookingConfig?.SummaryCustomSectionSetting, 0);
  const value = booking.BallotNumber;
  return [
    { title: translate('lbl_AdditionalInfo'), rows: filledRows(additional, booking, facts) },
    {
      title: translate('lbl_Ballot'),
      rows: value ? [{ label: translate('lbl_BallotNumber'), value }] : [],
    },
    { title: custom?.Title ?? '', rows: filledRows(custom?.Fields, booking, facts) },
  ].filter(({ rows }) => rows.length);
}
