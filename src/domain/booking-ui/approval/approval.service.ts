import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { answered } from '#core/functions/reply-codes';
import { HttpService } from '#core/http/http.service';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { StatusSetting } from '#core/models/locale-settings';
import type { ServiceResponse } from '#core/models/service-response';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import type { ApprovalRequest, CancelAnswer } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { UnitStatuses } from '#domain/units/unit-statuses';
import type {
  BookingTransaction,
  ListQuery,
  ShownTransaction,
  TransactionQuery,
  TransactionsReply,
} from './booking-transaction';
import {
  recoloured,
  shownApproval,
  shownBooking,
  shownHold,
  type Wording,
} from './transaction-display';

/** The requests behind the approval and transaction lists, and the functions that prepare their records for display. */
@Injectable({ providedIn: 'root' })
export class ApprovalService {
  private readonly http = inject(HttpService);
  private readonly bookings = inject(BookingService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly unitStatuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);

  /** The requests that wait for the user's answer. */
  getBookingApprovalData(body: ListQuery): Promise<TransactionsReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_APPROVAL, body);
  }
  /** The units on hold. */
  getOnHoldTransactions(body: ListQuery): Promise<TransactionsReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_ONHOLD_TRANSACTION, body);
  }
  /** Answers with the message "YES" when the user holds units. */
  checkOnHoldExists(): Promise<ServiceResponse> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_CHECK_ONHOLD_EXISTS);
  }
  /** The bookings of the user, or of the team. */
  getBookingTransactions(body: TransactionQuery): Promise<TransactionsReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_BOOKING_TRANSACTION, body);
  }
  /** Approves or denies a request for a further status. */
  approveBooking(body: ApprovalRequest): Promise<ServiceResponse> {
    return this.bookings.ApproveBooking(body);
  }
  /** Answers a request to cancel. */
  approveCancelRequest(body: CancelAnswer): Promise<ServiceResponse> {
    return this.bookings.ApproveCancelRequest(body);
  }
  /** Rejects a booking that is only pre-reserved, which ends it. */
  cancelBooking(body: { BookingId: Id; RejectReason?: string }): Promise<ServiceResponse> {
    return this.bookings.cancelRequestBooking(body);
  }

  /** The organisation's ways to sort a list. */
  getSortOrder(key: 'Approval' | 'Transaction'): Promise<SortOption[] | undefined> {
    return this.globals.getSortOptions(key);
  }
  /** The organisation's booking statuses as they are stored. */
  getBookingStatusArray(): Promise<readonly StatusSetting[]> {
    return this.globals.dbget(Stored.BookingStatusSettings);
  }
  /** The same, in the colours that their units have on the plans. */
  async getBookingStatusBasedOnUnitArr(): Promise<StatusSetting[]> {
    const [stored] = await Promise.all([this.getBookingStatusArray(), this.unitStatuses.load()]);
    return recoloured(stored, this.unitStatuses.list());
  }
  /** What the preparations below need. A page reads it once. */
  async getWording(): Promise<Wording> {
    return {
      bookingStatuses: await this.getBookingStatusBasedOnUnitArr(),
      unitStatuses: this.unitStatuses.list(),
      datePattern: this.texts.datePattern,
      translate: this.translation.translate,
    };
  }

  /** Requests, ready for their cards. */
  processApprovalData(list: readonly BookingTransaction[], words: Wording): ShownTransaction[] {
    return list.map((record) => shownApproval(record, words));
  }
  /** Bookings, ready for their cards. */
  processTransactionData(list: readonly BookingTransaction[], words: Wording): ShownTransaction[] {
    const IsManager = this.rights.managesTransactions();
    return list.map((record) => ({ ...shownBooking(record, words), IsManager }));
  }
  /** Units on hold, ready for their cards. */
  processOnHoldData(list: readonly BookingTransaction[], words: Wording): ShownTransaction[] {
    const IsManager = this.rights.managesTransactions();
    return list.map((record) => ({ ...shownHold(record, words), IsManager }));
  }
}

/** The records of a list reply: none for the code "2". It throws for a refusal. */
export function recordsOf(reply: TransactionsReply): BookingTransaction[] {
  return answered(reply, 'BookingData').BookingData ?? [];
}
