import { computed } from '@angular/core';
import { BookingAction, BookingStatus } from '#core/constants/booking-codes';
import { isOff } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';
import {
  depositTerm,
  expectedDeposit,
  outstandingDeposit,
  paidDeposit,
} from '#domain/bookings/deposit-sums';
import type { FormFault } from '../form-fault';
import type { DepositSource } from './deposit-source';
import { depositCardId, PartialDeposits, type ProofLink } from './partial-deposits';
import { SingleDeposit } from './single-deposit';

/** The steps for which the parts of a deposit must reach the expected amount. */
const STEPS_OF_A_SALE: readonly string[] = [
  BookingAction.REQSOLD,
  BookingAction.SOLD,
  BookingAction.REQSPASIGN,
  BookingAction.SPASIGN,
  BookingAction.REQSPASTAMP,
  BookingAction.SPASTAMP,
];

/** The deposit of the booking in the form. The project takes it as one payment, in parts, or not at all. */
export class BookingDeposits {
  readonly single?: SingleDeposit;
  readonly partial?: PartialDeposits;
  /** The project's word for a deposit. */
  readonly term: string;
  /** The share of the price that is expected; 0 where the project names none. */
  readonly percentage: number;
  private storedStatus = 0;

  readonly expected = computed(() => expectedDeposit(this.source.price(), this.percentage));
  readonly paid = computed(() => paidDeposit(this.partial?.amounts() ?? [this.single?.amount()]));
  /** Below 0 when more than the expected amount is paid. */
  readonly outstanding = computed(() => outstandingDeposit(this.expected(), this.paid()));

  constructor(readonly source: DepositSource) {
    const config = source.settings.PropertyConfig?.DepositConfig;
    this.term = depositTerm(config, source.translate);
    this.percentage = Number(config?.DepositPercentage) || 0;
    if (config?.AllowPartial) this.partial = new PartialDeposits(source);
    if (isOff(config?.AllowPartial)) this.single = new SingleDeposit(source);
  }

  /** Puts a stored booking's deposit into the form, in place of the present values. */
  fill(booking: BookingDetails, callingCodes: readonly string[], link: ProofLink): void {
    this.storedStatus = Number(booking.Status);
    this.single?.fill(booking);
    this.partial?.fill(booking.Payments ?? [], callingCodes, link);
  }

  /** Marks what fails for an action, and returns the faults in the order in which they are reported. */
  check(action: string): FormFault[] {
    if (!this.partial) return this.single?.check() ?? [];
    const faults = this.partial.check();
    if (!this.needsWholeDeposit(action) || this.outstanding() <= 0) return faults;
    const outstanding = {
      title: this.source.translate('lbl_OutstandingDeposit'),
      message: this.source.translate('msg_OutstandingDeposit'),
      elementId: this.partial.list().length ? depositCardId(0) : 'bookingDeposit',
    };
    return [...faults, outstanding];
  }

  /** The deposit's share of the booking as it is sent. */
  requestValues(): Partial<BookingInfo> {
    return { IsDepositOnline: 0, ...(this.single ?? this.partial)?.requestValues() };
  }

  private needsWholeDeposit(action: string): boolean {
    if (!this.percentage) return false;
    return action === BookingAction.UPDATE
      ? this.storedStatus > BookingStatus.IN_PROGRESS
      : STEPS_OF_A_SALE.includes(action);
  }
}
