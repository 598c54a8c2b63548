import { type DestroyRef, inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { LoadingService } from '#core/feedback/loading.service';
import { HttpService } from '#core/http/http.service';
import { Modals } from '#core/modals/modals';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import type { DocumentReply } from '#domain/documents/slots';
import type { BookingSettingReply } from './book-form-config';
import type { BookingDetailObject } from './booking-details';
import type { BookingInfo, PriceCheck } from './booking-info';
import type {
  ApprovalRequest,
  BallotProspectsReply,
  BallotProspectsRequest,
  BookingLogReply,
  BookingSearchReply,
  BuyerSearchReply,
  BuyerSearchRequest,
  CancelAnswer,
  CancelRequest,
  DocumentVersionsReply,
  OnlinePaymentReply,
  ProspectReply,
  ProspectRequest,
  ReissueReply,
  ReissueRequest,
  SalesRepsReply,
  SavedBookingReply,
  Signatures,
} from './booking-requests';
import { bookingRoute, type BookingRouteResult } from './booking-route';
import { BookingViewer, type OnViewerClosed } from './booking-viewer';

/** The requests about bookings. Replies are returned unchanged. */
@Injectable({ providedIn: 'root' })
export class BookingService {
  private readonly http = inject(HttpService);
  private readonly loading = inject(LoadingService);
  private readonly modals = inject(Modals);
  private readonly viewer = inject(BookingViewer);

  /**
   * Looks up, under the loader, on which page a unit or booking opens, and what that page starts from. It never rejects.
   * @param reader a page that only reads, so that the user can leave it before the reply
   */
  async retrieveBookingDetailsRoute(
    UnitId?: Id | null,
    BookingId?: Id | null,
    BallotId?: Id | null,
    reader?: DestroyRef,
  ): Promise<BookingRouteResult> {
    // A unit usually leads to the form, so its code is loaded at the same time.
    if (UnitId) void this.modals.prefetch('bookingForm');
    const request = this.getBookingDetail({ UnitId, BookingId, BallotId });
    const reply = reader
      ? this.loading.whileReading(request, reader)
      : this.loading.during(request);
    return bookingRoute(await reply.catch(() => undefined), BookingId);
  }
  /** A unit with its booking, if it has one. */
  getBookingDetail(body: {
    UnitId?: Id | null;
    BookingId?: Id | null;
    BallotId?: Id | null;
  }): Promise<BookingDetailObject> {
    return this.post(ProjectEndpoints.ENDPOINT_BOOKING_DETAIL, body);
  }
  /** The booking form of a project. */
  getBookingSettingFromApi(body: {
    PropertyId: Id;
    IsMarketplace?: boolean;
  }): Promise<BookingSettingReply> {
    return this.post(ProjectEndpoints.ENDPOINT_BOOKING_FORM_SETTING, body);
  }
  /** The sales representatives to choose from. */
  getSalesRepForBooking(body: {
    BookingId?: Id | null;
    UnitInterestId?: Id | null;
  }): Promise<SalesRepsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_BOOKING_AGENTS, body);
  }
  /** Finds a booking by the reference and e-mail address that its buyer knows. */
  getBookingSearch(body: {
    SearchOption: { BookingId: string; Email: string };
  }): Promise<BookingSearchReply> {
    return this.post(ProjectEndpoints.ENDPOINT_BOOKING_SEARCH, body);
  }

  /** Code "201" means that the price has changed and the user may go on, "202" that the prices must be loaded again. */
  validatePriceBeforeBookingCreation(body: { BookingInfo: PriceCheck }): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_VALIDATE_PRICE_BEFORE_BOOKING, body);
  }
  /** Books a unit. */
  requestBooking(body: { BookingInfo: BookingInfo }): Promise<SavedBookingReply> {
    return this.post(ProjectEndpoints.ENDPOINT_REQUEST_BOOKING, body);
  }
  /** Saves a stored booking, and takes the step that its `ActionCode` names. */
  updateBooking(body: { BookingInfo: BookingInfo }): Promise<SavedBookingReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UPDATE_BOOKING, body);
  }
  /** Takes a step, asks for one, or answers such a request. */
  ApproveBooking(body: ApprovalRequest): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_APPROVE_BOOKING, body);
  }
  /** Answers a request to cancel a booking. */
  ApproveCancelRequest(body: CancelAnswer): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_APPROVE_CANCEL_REQUEST, body);
  }
  /** Rejects or cancels a booking that hasn't been approved yet. */
  cancelRequestBooking(
    body: CancelRequest | { BookingId: Id; RejectReason?: string | null },
  ): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_CANCEL_BOOKING, body);
  }
  /** Cancels an approved booking, or asks a manager to. */
  CancelApprovedBooking(body: CancelRequest): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_CANCEL_APPROVED_BOOKING, body);
  }
  /** E-mails the payment link to the buyer, or returns it. */
  requestOnonePayment(body: { SendEmail: boolean; BookingId: Id }): Promise<OnlinePaymentReply> {
    return this.post(ProjectEndpoints.ENDPOINT_REQUEST_ONLINE_PAYMENT, body);
  }
  /** The requests that were made on a booking, and their answers. */
  getBookingLog(body: { BookingId: Id }): Promise<BookingLogReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_BOOKING_LOG, body);
  }
  /** A booking's reissue dates. */
  getBookingReissue(body: { BookingId: Id }): Promise<ReissueReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_BOOKING_REISSUE, body);
  }
  /** Adds or cancels one. */
  setBookingReissue(body: ReissueRequest): Promise<ReissueReply> {
    return this.post(ProjectEndpoints.ENDPOINT_SET_BOOKING_REISSUE, body);
  }

  /** Searches the buyers. */
  getBuyerSearchResult(body: BuyerSearchRequest): Promise<BuyerSearchReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_BUYER_SEARCH_RESULT, body);
  }
  /** Searches a project's ballots, by buyer or number. */
  getBallotSearchResult(body: BuyerSearchRequest): Promise<BuyerSearchReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_BALLOT_SEARCH_RESULT, body);
  }
  /** The stored values of a buyer. */
  geProspectForAssignById(body: ProspectRequest): Promise<ProspectReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_PROSPECT_ASSIGN_BYID, body);
  }
  /** The stored values of all buyers of a ballot. */
  geProspectListForAssignById(body: BallotProspectsRequest): Promise<BallotProspectsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_PROSPECT_LIST_ASSIGN_BYID, body);
  }

  /** Has a slot's template filled in, with the signatures where there are any. */
  generateBookingDocument(body: {
    BookingId: Id;
    TemplateId: Id | undefined;
    Signature?: Signatures;
  }): Promise<DocumentReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GENERATE_BOOKING_DOC, body);
  }
  /** Sends the form's "TemplateId", "File", "ReferenceId" or "BookingId", and "PropertyId". */
  uploadBookingDocument(form: FormData): Promise<DocumentReply> {
    return this.http.postRequestFormDataPromise(ProjectEndpoints.ENDPOINT_UPLOAD_BOOKING_DOC, form);
  }
  /** Sends the form's "File" and "PropertyId", with the deposit's place as "Id" or its "BookingPaymentId". */
  uploadDepositDocument(form: FormData): Promise<DocumentReply> {
    return this.http.postRequestFormDataPromise(ProjectEndpoints.ENDPOINT_UPLOAD_PAYMENT_DOC, form);
  }
  /** Removes a document of a new booking, or of a stored one. */
  removeBookingDocument(
    body: { TempDocumentId: Id } | { BookingId: Id; DocumentId: Id },
  ): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_REMOVE_BOOKING_DOC, body);
  }
  /** Removes a deposit proof by its file name, such as "d9.jpg". */
  removeDepositBookingDocument(body: { DepositTempName: string }): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_REMOVE_DEPOSIT_DOC, body);
  }
  /** All versions of one slot. */
  managerVersionDocument(body: { BookingId: Id; TemplateId: Id }): Promise<DocumentVersionsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_MANAGE_DOC_VERSION, body);
  }

  /** The link to a booking's document. It contains the sign-in token. */
  getBookingDocumentLink(projectId: Id, docId: Id | undefined): string {
    return this.viewer.linkTo(projectId, { docId });
  }
  /** The link to a deposit proof, by its file name and its payment. It contains the sign-in token. */
  getPaymentDocumentLink(projectId: Id, paymentDocId?: Id | null, paymentId?: Id | null): string {
    return this.viewer.linkTo(projectId, { paymentDocId, paymentId });
  }
  /** Shows, saves or opens a booking's document, as suits its type and the device. A saved PDF is named after the unit. */
  viewBookingDocument(
    projectId: Id,
    slot: DocumentSlot,
    unitName: string,
    subtitle = '',
    onClose?: OnViewerClosed,
  ): Promise<void> {
    const url = this.getBookingDocumentLink(projectId, slot.DefaultDocId);
    return this.viewer.view(slot, { projectId, url, unitName, subtitle, onClose });
  }
  /** The same for a deposit proof, which opens by its own `Url`. */
  viewDepositDocument(
    projectId: Id,
    slot: DocumentSlot,
    unitName: string,
    onClose?: OnViewerClosed,
  ): Promise<void> {
    const url = slot.Url ?? '';
    return this.viewer.view(slot, { projectId, url, unitName, onClose });
  }
  /** Shows a file in the viewer, as a modal. */
  viewFile(file: ViewerFile, options?: FileViewerOptions, onClose?: OnViewerClosed): Promise<void> {
    return this.viewer.show(file, options, onClose);
  }

  private post<Reply>(endpoint: ProjectEndpoints, body: object): Promise<Reply> {
    return this.http.postRequestPromise(endpoint, body);
  }
}
