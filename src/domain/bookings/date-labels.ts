import { UnitStatus } from '#core/constants/unit-codes';
import { sameId } from '#core/functions/ids';
import type { StatusSetting } from '#core/models/locale-settings';
import type { Translate } from '#core/models/translate';

/** What the four dates of a booking are called. */
export interface BookingDateConfig {
  ReserveLabel: string;
  BookLabel: string;
  SPASignLabel: string;
  SPAStampLabel: string;
}

/**
 * Names each date after the organisation's unit status, as in "Reserved Date"; without a status the default applies.
 */
export function bookingDateLabels(
  statuses: readonly Pick<StatusSetting, 'Id' | 'Name'>[],
  translate: Translate,
  { isQDR = false } = {},
): BookingDateConfig {
  const labelOf = (status: UnitStatus) => {
    const name = statuses.find(({ Id }) => sameId(Id, status))?.Name;
    return name && `${name} ${translate('txt_Date')}`;
  };
  return {
    ReserveLabel: labelOf(UnitStatus.RESERVED) || 'Reserve Date',
    BookLabel: isQDR
      ? translate('QDR_lbl_BookingDate')
      : labelOf(UnitStatus.SOLD) || translate('lbl_BookingDate'),
    SPASignLabel: labelOf(UnitStatus.SPA_SIGNED) || 'SPA Date',
    SPAStampLabel: labelOf(UnitStatus.SPA_STAMPED) || 'SPA Stamp Date',
  };
}
