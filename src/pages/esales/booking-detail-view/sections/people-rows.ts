import type { BookingFacts } from '#domain/booking-ui/shown-booking/booking-facts';
import { displayDate, filledRows, type RowGroup, sectionAt } from '#domain/bookings/field-rows';

/** The other agency that sold the unit, if one did. */
export function agencyGroup({ booking, translate }: BookingFacts): RowGroup | undefined {
  const title = translate('lbl_Agency');
  const value = booking.MAgencyName;
  return value ? { title, rows: [{ label: title, value }] } : undefined;
}

/** The sales representative; two of them are numbered. */
export function salesRepGroups({ booking, translate }: BookingFacts): RowGroup[] {
  const title = translate('lbl_Sales_Rep');
  const rowsOf = (name?: string | null) => [{ label: translate('txt_Name'), value: name ?? '' }];
  if (!booking.SalesRepId2) return [{ title, rows: rowsOf(booking.SalesRepName) }];
  return [
    { title: `${title} 1`, rows: rowsOf(booking.SalesRepName) },
    { title: `${title} 2`, rows: rowsOf(booking.SalesRepName2) },
  ];
}

/** What all buyers share: the other information and the project's two sections, each where it has values. */
export function commonBuyerGroups(facts: BookingFacts): RowGroup[] {
  const { booking, settings, translate } = facts;
  const { BuyerFieldsCommon, BuyerCustomSectionSetting } = settings.BookingConfig ?? {};
  // The booking keeps these values under names that begin with a capital.
  const Fields = BuyerFieldsCommon?.map((field) => ({
    ...field,
    FieldName: field.FieldName.charAt(0).toUpperCase() + field.FieldName.slice(1),
  }));
  const sections = [0, 1].flatMap((index) => sectionAt(BuyerCustomSectionSetting, index) ?? []);
  return [{ Title: translate('lbl_OtherInfo'), Fields }, ...sections]
    .map((section) => ({ title: section.Title, rows: filledRows(section.Fields, booking, facts) }))
    .filter(({ rows }) => rows.length);
}

/** The newest reissue, and whether the user may add or cancel one; nothing for a booking without reissues. */
export function reissueGroup({
  booking,
  datePattern,
  translate,
}: BookingFacts): (RowGroup & { canChange: boolean }) | undefined {
  const reissue = booking.ReissueDates;
  if (!reissue || reissue.LastNumber === '') return undefined;
  const date = { label: translate('txt_Date'), value: displayDate(reissue.LastDate, datePattern) };
  return {
    title: reissue.Header ?? '',
    rows: [
      { label: reissue.Label ?? '', value: String(reissue.LastNumber ?? '') },
      ...(reissue.LastDate ? [date] : []),
    ],
    canChange: !!(booking.AllowEdit && (reissue.AllowAdd || reissue.AllowCancel)),
  };
}
