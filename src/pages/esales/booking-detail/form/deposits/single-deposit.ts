import { computed, signal } from '@angular/core';
import { isRequired } from '#core/functions/custom-form/field-values';
import { dateOrAsIs, type DateValue, isUnreadable, readDayAndTime } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import { sameData } from '#core/functions/same-data';
import type { FieldOption, FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { type DepositConfig, isOff } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';
import type { FormFault } from '../form-fault';
import type { DepositSource } from './deposit-source';

/** Where a deposit is paid. */
export const DepositMode = { OFFLINE: 1, ONLINE: 2 } as const;

/** The `OnlinePaymentRequestStatus` from which a deposit's mode can't be changed. */
const PAYMENT_SETTLED = 2;

/** The ids of the boxes of an offline payment, which a failed check scrolls to. */
export type OfflineBox =
  'bookingDepositMethod' | 'bookingDepositRefNumber' | 'bookingDepositBank' | 'depositPaymentD1';

/** A deposit in one payment, offline or online. The entries of one mode stay while the other is chosen. */
export class SingleDeposit {
  readonly amount = signal(0);
  readonly selectedDepositMode = signal<number>(DepositMode.OFFLINE);
  /** How an online deposit is asked for. Only the request says it: no booking stores it. */
  readonly onlineDepositMode = signal<'sendemail' | 'paynow'>('sendemail');
  readonly method = signal<Id | null>(null);
  readonly refNumber = signal('');
  readonly bank = signal('');
  readonly date = signal<DateValue | null>(null);

  readonly methodOptions: readonly FieldOption[];
  readonly isMethodRequired: boolean;
  readonly isAmountLocked: boolean;
  /** The settings of the reference number, the bank and the payment date, where the project has these fields. */
  readonly refField?: FieldSetting;
  readonly bankField?: FieldSetting;
  readonly dateField?: FieldSetting;

  private readonly config: DepositConfig;
  private readonly translate: Translate;
  private readonly allowChangeDepositType = signal(true);
  private readonly marks = signal<readonly string[]>([]);
  private readonly chosenMethod = computed(() =>
    this.config.PaymentMethods?.find(({ Value }) => sameId(Value, this.method())),
  );

  readonly isOnline = computed(() => this.selectedDepositMode() === DepositMode.ONLINE);
  /** The user may choose between offline and online. */
  readonly offersModes = computed(
    () => !!this.config.AllowOnlineDeposit && this.allowChangeDepositType(),
  );
  readonly RefRequired = computed(() => !!this.chosenMethod()?.IsRefNumFieldRequired);
  readonly BankRequired = computed(() => !!this.chosenMethod()?.IsBankFieldRequired);

  private readonly faults = computed(() => (this.isOnline() ? [] : this.offlineFaults()));

  constructor({ settings, mode, translate }: DepositSource) {
    const config = settings.PropertyConfig?.DepositConfig ?? {};
    const field = (name: string) =>
      settings.BookingConfig?.SummaryTransctionFields?.find((one) => one.FieldName === name);
    this.config = config;
    this.translate = translate;
    this.methodOptions = config.PaymentMethods ?? [];
    this.isMethodRequired = !!config.OfflineMethodRequired;
    this.isAmountLocked = isOff(config.AllowOverrideDefaultDepositAmount);
    this.refField = field('T6');
    this.bankField = field('T7');
    this.dateField = field('PaymentSectionD1');
    if (mode === 'create') this.amount.set(Number(config.DefaultDepositAmount) || 0);
  }

  /** Puts a stored booking's deposit into the form, in place of the present values. */
  fill(booking: BookingDetails): void {
    const isOnline = isOff(booking.IsDepositOffline);
    this.amount.set(Number(booking.Deposit) || 0);
    this.method.set(booking.DepositMode ?? null);
    this.refNumber.set(booking.T6 ?? '');
    this.bank.set(booking.T7 ?? '');
    // Like the other dates: the day that is written, whatever time zone follows it.
    this.date.set(readDayAndTime(booking.PaymentSectionD1) ?? booking.PaymentSectionD1 ?? null);
    this.selectedDepositMode.set(isOnline ? DepositMode.ONLINE : DepositMode.OFFLINE);
    this.allowChangeDepositType.set(!isPaidOnline(booking));
    this.marks.set([]);
  }

  /**
   * Shows a stored deposit that was paid online since the form was filled, in place of what the user has entered. Returns
   * whether that was another one.
   */
  takeOnlinePayment(booking: BookingDetails): boolean {
    if (!this.allowChangeDepositType() || !isPaidOnline(booking)) return false;
    const entered = this.requestValues();
    this.fill(booking);
    return !sameData(entered, this.requestValues());
  }

  /** Marks the boxes that fail, and returns their faults. */
  check(): FormFault[] {
    this.marks.set(this.faults().map(({ elementId }) => elementId));
    return this.faults();
  }

  /** What is wrong with a box that the last check has marked; nothing once it has been corrected. */
  faultOf(box: OfflineBox): string | undefined {
    if (!this.marks().includes(box)) return undefined;
    return this.faults().find(({ elementId }) => elementId === box)?.message;
  }

  /** The deposit as it is sent: only the entries of the chosen mode. */
  requestValues(): Partial<BookingInfo> {
    const Deposit = this.amount();
    if (this.isOnline()) return { IsDepositOnline: 1, Deposit };
    const date = this.date();
    return {
      Deposit,
      DepositMode: this.method(),
      ...(this.refField && { T6: this.refNumber() || null }),
      ...(this.bankField && { T7: this.bank() || null }),
      ...(this.dateField && { PaymentSectionD1: date ? dateOrAsIs(date, 'yyyy-M-d') : null }),
    };
  }

  /** A field that the project doesn't have can't be filled in, and so never fails. */
  private offlineFaults(): FormFault[] {
    const { refField, bankField, dateField } = this;
    const faults: FormFault[] = [];
    const refuse = (elementId: OfflineBox, key: string, label?: string) =>
      faults.push({ elementId, message: `${this.translate(key)} ${label ?? ''}`.trim() });

    if (this.isMethodRequired && this.amount() > 0 && (this.method() ?? '') === '')
      refuse('bookingDepositMethod', 'mesg_InvalidDepositMethod');
    if (refField && this.RefRequired() && !this.refNumber())
      refuse('bookingDepositRefNumber', 'mesg_InvalidField', refField.Label);
    if (bankField && this.BankRequired() && !this.bank())
      refuse('bookingDepositBank', 'mesg_InvalidField', bankField.Label);
    if (dateField && (isUnreadable(this.date()) || (isRequired(dateField) && !this.date())))
      refuse('depositPaymentD1', 'mesg_InvalidField', dateField.Label);
    return faults;
  }
}

function isPaidOnline({ OnlinePaymentRequestStatus }: BookingDetails): boolean {
  return sameId(OnlinePaymentRequestStatus, PAYMENT_SETTLED);
}
