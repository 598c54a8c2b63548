import { readDayAndTime } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import type { DocumentSlot } from '#core/models/document-slot';
import type { BookingFacts } from '#domain/booking-ui/shown-booking/booking-facts';
import type { SumLine } from '#domain/booking-ui/sum-lines/sum-lines.component';
import { type DepositConfig, isOff } from '#domain/bookings/book-form-config';
import {
  depositTerm,
  expectedDeposit,
  outstandingDeposit,
  outstandingText,
  paidDeposit,
} from '#domain/bookings/deposit-sums';
import { displayDate, type FieldRow, fieldRows, type RowGroup } from '#domain/bookings/field-rows';

/** The deposit of a booking, ready to show. */
export interface DepositView {
  /** The project's word for a deposit. */
  title: string;
  /** The rows of a deposit that is paid at once. */
  rows: FieldRow[];
  /** An online deposit is still to be paid. */
  awaitsPayment: boolean;
  /** The parts of a deposit that is paid in parts. */
  payments: RowGroup[];
  breakdown?: DepositBreakdown;
}

/** What is due, what was paid and what is left. */
export interface DepositBreakdown {
  title: string;
  lines: SumLine[];
  total: SumLine;
  /** Too little or too much was paid. */
  isOwed: boolean;
}

/** A booking's deposit; nothing while it comes in parts and none has been paid. */
export function depositView(facts: BookingFacts): DepositView | undefined {
  const { booking, settings, translate } = facts;
  const { AllowPartial } = configOf(facts);
  const isSingle = isOff(AllowPartial);
  if (!isSingle && !booking.Payments?.length) return undefined;

  const title = depositTerm(configOf(facts), translate);
  const payments = (AllowPartial && booking.Payments) || [];
  return {
    title,
    rows: isSingle ? singleRows(facts) : [],
    awaitsPayment:
      isSingle && isOff(booking.IsDepositOffline) && !booking.OnlinePaymentCompletedTime,
    payments: payments.map((payment, index) => ({
      title: payments.length > 1 ? `${title} ${index + 1}` : '',
      rows: fieldRows(settings.BookingConfig?.BookingPaymentSetting, payment, facts),
    })),
    breakdown: breakdownOf(facts, title),
  };
}

/** A slot for the proof of each payment, where the project takes proofs. */
export function proofSlots(
  facts: BookingFacts,
  linkTo: (fileName: string, paymentId?: string) => string,
): DocumentSlot[] {
  const { AllowPartial, AllowUploadDocument, RequireDocument } = configOf(facts);
  if (!AllowPartial || !AllowUploadDocument) return [];
  return (facts.booking.Payments ?? []).map(({ BookingPaymentId, PaymentDoc }) => {
    const slot: DocumentSlot = {
      Id: BookingPaymentId?.toString(),
      Title: facts.translate('lbl_Cheque'),
      AllowUpload: true,
      Required: !!RequireDocument,
    };
    if (!PaymentDoc) return slot;
    const { Id, Title, DocType, Date, SubTitle, IsImage } = PaymentDoc;
    const Url = linkTo(`${Title}.${DocType}`, Id);
    return { ...slot, DefaultDocId: Title, DocType, Date, SubTitle, IsImage, Url };
  });
}

function singleRows(facts: BookingFacts): FieldRow[] {
  const { booking, money, translate } = facts;
  const isOnline = isOff(booking.IsDepositOffline);
  return [
    { label: translate('lbl_PaymentAmount'), value: money.format(Number(booking.Deposit), 2) },
    { label: translate('lbl_PaymentMode'), value: isOnline ? 'Online' : 'Offline' },
    ...(isOnline ? onlineRows(facts) : []),
    ...(booking.IsDepositOffline ? offlineRows(facts) : []),
  ];
}

function onlineRows({ booking, datePattern, translate }: BookingFacts): FieldRow[] {
  const moment = (date?: string | null) => displayDate(date, `${datePattern} hh:mm:ssa`);
  const whenKnown = [
    { label: translate('lbl_LastSent'), value: moment(booking.OnlinePaymentRequestDateTime) },
    { label: translate('lbl_TransactionDate'), value: moment(booking.OnlinePaymentCompletedTime) },
    { label: translate('lbl_Method'), value: booking.OnlineMethod ?? '' },
  ];
  return [
    { label: translate('lbl_Status'), value: String(booking.OnlinePaymentRequestStatus ?? '') },
    ...whenKnown.filter(({ value }) => value),
  ];
}

function offlineRows(facts: BookingFacts): FieldRow[] {
  const { booking, settings, datePattern, translate } = facts;
  const fields = settings.BookingConfig?.SummaryTransctionFields;
  const labelOf = (name: string) => fields?.find(({ FieldName }) => FieldName === name)?.Label;
  const method = configOf(facts).PaymentMethods?.find(({ Value }) =>
    sameId(Value, booking.DepositMode),
  );
  const paidDay = booking.PaymentSectionD1;
  const paidOn = {
    label: labelOf('PaymentSectionD1') || translate('lbl_PaymentDate'),
    // As the form reads it.
    value: displayDate(readDayAndTime(paidDay) ?? paidDay, datePattern),
  };
  return [
    { label: translate('lbl_PaymentMethod'), value: method?.Label ?? '' },
    { label: labelOf('T6') || 'Reference Number', value: booking.T6 ?? '' },
    { label: labelOf('T7') || 'Bank', value: booking.T7 ?? '' },
    ...(paidDay ? [paidOn] : []),
  ];
}

function breakdownOf(facts: BookingFacts, term: string): DepositBreakdown | undefined {
  const { booking, money, translate } = facts;
  const { AllowPartial, DepositPercentage } = configOf(facts);
  if (!DepositPercentage) return undefined;
  const expected = expectedDeposit(booking.TransactionPrice, DepositPercentage);
  const paid = AllowPartial
    ? (booking.Payments ?? []).map(({ Amount }) => Amount)
    : [booking.Deposit];
  const outstanding = outstandingDeposit(expected, paidDeposit(paid));
  return {
    title: `${term} ${translate('lbl_Breakdown')}`,
    lines: [
      {
        label: `${DepositPercentage}% ${translate('lbl_DepositPercentageOfUnit')}:`,
        value: money.format(expected),
      },
      ...paid.map((amount, index) => ({
        label: AllowPartial ? `${term} ${index + 1}:` : `${term}:`,
        value: `-${money.format(Number(amount), 2)}`,
      })),
    ],
    total: {
      label: `${translate('lbl_Outstanding')} ${term} (${money.symbol}):`,
      value: outstandingText(outstanding, money),
    },
    isOwed: outstanding !== 0,
  };
}

function configOf({ settings }: BookingFacts): DepositConfig {
  return settings.PropertyConfig?.DepositConfig ?? {};
}
