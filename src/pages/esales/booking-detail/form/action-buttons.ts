import { BookingAction, BookingStatus, PendingRequestKind } from '#core/constants/booking-codes';
import { sameId } from '#core/functions/ids';
import type { StatusSetting } from '#core/models/locale-settings';
import type { Translate } from '#core/models/translate';
import type { DepositConfig } from '#domain/bookings/book-form-config';
import type { BookingButton } from '#domain/bookings/booking-details';

/** The two buttons at the end of the form. */
export interface ActionButtons {
  primary?: BookingButton;
  secondary?: BookingButton;
}

/** The first offered button of each kind. Some organisations have a `soldLabel` of their own. */
export function actionButtons(
  offered: readonly BookingButton[],
  soldLabel?: string,
): ActionButtons {
  const first = (kind: number) => offered.find(({ IsPrimary }) => Number(IsPrimary) === kind);
  const primary = first(1);
  const isRenamed = soldLabel && primary?.Type === BookingAction.SOLD;
  return { primary: isRenamed ? { ...primary, Label: soldLabel } : primary, secondary: first(0) };
}

/** The title of the notice that one of several buttons needs a deposit; undefined when there is no notice. */
export function depositNotice(
  requiredFor: DepositConfig['RequiredFor'],
  offered: readonly BookingButton[],
  statuses: readonly StatusSetting[],
  translate: Translate,
): string | undefined {
  const [action, status] = (requiredFor && stepNeedingDeposit(requiredFor)) ?? [];
  if (!action || offered.length < 2 || !offered.some(({ Type }) => Type === action))
    return undefined;
  const key = action.startsWith('REQ') ? 'mesg_DepositMandatoryFor' : 'mesg_DepositMandatoryAs';
  const name = statuses.find(({ Id }) => sameId(Id, status))?.Name;
  return name ? `${translate(key)} ${name}` : '';
}

/** The button that leads to the status from which a deposit is needed, and the status that the notice names. */
function stepNeedingDeposit({
  Status,
  SubStatus,
}: NonNullable<DepositConfig['RequiredFor']>): [BookingAction, BookingStatus] | undefined {
  const { PRE_RESERVED, CONTRACT, SPA_SIGNED, SPA_STAMPED } = BookingStatus;
  const isRequest = SubStatus > 0;
  switch (Number(Status)) {
    case PRE_RESERVED:
      return sameId(SubStatus, PendingRequestKind.PENDING_REQ_SOLD)
        ? [BookingAction.REQSOLD, CONTRACT]
        : undefined;
    case CONTRACT:
      return isRequest ? [BookingAction.REQSPASIGN, SPA_SIGNED] : [BookingAction.SOLD, CONTRACT];
    case SPA_SIGNED:
      return isRequest
        ? [BookingAction.REQSPASTAMP, SPA_STAMPED]
        : [BookingAction.SPASIGN, SPA_SIGNED];
    case SPA_STAMPED:
      return [BookingAction.SPASTAMP, SPA_STAMPED];
    default:
      return undefined;
  }
}
