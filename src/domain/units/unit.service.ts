import { inject, Injectable, signal } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { ResponseCode } from '#core/constants/response-code';
import type { UnitStatus } from '#core/constants/unit-codes';
import { CommunicationService } from '#core/events/communication.service';
import type { UploadReply } from '#core/files/file.service';
import { hasCode } from '#core/functions/reply-codes';
import { HttpService } from '#core/http/http.service';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { InterestDocuments } from './interest-documents';
import type { PlanListReply } from './plan-list';
import type {
  AvailableUnitsReply,
  AvailableUnitsRequest,
  LeadUnitInterestsReply,
  SavedInterestReply,
  UnitInterestDetailReply,
  UnitInterestListReply,
  UnitInterestRequest,
  UnitPriorityListReply,
} from './records/interest-records';
import type {
  StackPlanTableReply,
  StackPlanTableRequest,
  TowerRecord,
} from './records/stack-table';
import type { UnitRecord } from './records/unit-record';
import type {
  AddonsReply,
  CurrencyReply,
  PaymentScheduleReply,
  PaymentScheduleRequest,
  PaymentScheduleTemplatesReply,
  Unfiltered,
  UnitDetailsReply,
  UnitDetailsRequest,
  UnitListReply,
  UnitListRequest,
} from './records/unit-requests';
import { type GridSize, towerContent, towerGrid, type TowerGridModel } from './tower-grid-model';
import { unitCell, type UnitCellModel } from './unit-cell';
import { getFieldValueByName, getFieldValueByOrderNo } from './unit-fields';
import { UnitStatuses, type UnitStatusSetting } from './unit-statuses';

/** The requests about units, their interests and plans. Replies are returned unchanged. */
@Injectable({ providedIn: 'root' })
export class UnitService {
  private readonly http = inject(HttpService);
  private readonly events = inject(CommunicationService);
  private readonly statuses = inject(UnitStatuses);
  private readonly documents = inject(InterestDocuments);
  private readonly deletedInterests = new Set<string>();

  /** The cell that is marked in the towers. Only the tower pages set it. */
  readonly selectedUnitStackplan = signal<UnitCellModel | null>(null);

  /** A page of a project's units, in groups. */
  getUnitList(body: UnitListRequest): Promise<UnitListReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UNIT_LIST, body);
  }
  /** All about one unit. */
  getUnitDetails(body: UnitDetailsRequest): Promise<UnitDetailsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UNIT_DETAILS, body);
  }
  /** Holds a unit, makes it available, or takes it off the market. Pages learn of it even when the reply is lost. */
  async updateUnitStatus(body: { UnitId: Id; StatusId: UnitStatus }): Promise<ServiceResponse> {
    const endpoint = ProjectEndpoints.ENDPOINT_UNITSTATUSUPDATE;
    let reply: ServiceResponse | undefined;
    try {
      return (reply = await this.post<ServiceResponse>(endpoint, body));
    } finally {
      if (!reply || hasCode(reply, ResponseCode.PASS)) this.events.setUnitStatusChanged();
    }
  }
  /** Saves the remark on a unit. */
  updateUnitInfo(body: { UnitId: Id; Remarks: string }): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_UPDATE_UNIT_INFO, body);
  }
  /** What can be bought with a unit. */
  getAddons(body: Unfiltered & { ProjectId: Id; UnitId: Id }): Promise<AddonsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_ADDONS, body);
  }

  /** A price in other currencies. */
  getCalcCurrency(
    body: Unfiltered & { ProjectId: Id; TransPrice: number },
  ): Promise<CurrencyReply> {
    return this.post(ProjectEndpoints.ENDPOINT_CALC_CURRENCY, body);
  }
  /** The payment schedules that a project offers. */
  getPaymentScheduleTemplate(
    body: Unfiltered & { ProjectId: Id },
  ): Promise<PaymentScheduleTemplatesReply> {
    return this.post(ProjectEndpoints.ENDPOINT_PAYMENT_SCHEDULE_TEMPLATE, body);
  }
  /** Has one of them filled in as a document. */
  getPaymentscheduleview(body: PaymentScheduleRequest): Promise<PaymentScheduleReply> {
    return this.post(ProjectEndpoints.ENDPOINT_PAYMENT_SCHEDULE_TEMPLATE_VIEW, body);
  }

  /** A project's site plans and stack plans. */
  getStackPlanList(body: { PropertyId: Id; IsMarketplace?: boolean }): Promise<PlanListReply> {
    return this.post(ProjectEndpoints.ENDPOINT_SITE_STACKPLAN_LIST, body);
  }
  /** The units of one stack plan, or of all towers. */
  getStackPlanTable(body: StackPlanTableRequest): Promise<StackPlanTableReply> {
    return this.post(ProjectEndpoints.ENDPOINT_STACKPLAN_TABLE, body);
  }

  /** Searches the units that a buyer may name in an interest. */
  getAvailableForUnitInterest(body: AvailableUnitsRequest): Promise<AvailableUnitsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GET_AVAIL_FOR_UNIT_INTEREST, body);
  }
  /** The interests in a unit, by priority. */
  GetUnitInterestList(body: { UnitId: Id }): Promise<UnitInterestListReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GETUNITINTERESTLIST, body);
  }
  /** The ballots that name a unit. */
  GetUnitPriorityList(body: { UnitId: Id }): Promise<UnitPriorityListReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GETUNIT_PRIORITY_LIST, body);
  }
  /** The interests of a lead. */
  GetUnitInterestListByLead(body: {
    BuyerId: Id;
    PropertyId: Id;
  }): Promise<LeadUnitInterestsReply> {
    return this.post(ProjectEndpoints.ENDPOINT_GETUNITINTERESTLISTBYLEAD, body);
  }
  /** One interest with its buyer and units. */
  getUnitInterestDetails(body: {
    UnitInterestId: Id;
    SkipThisUnitText?: boolean;
  }): Promise<UnitInterestDetailReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UNIT_INTEREST_DETAIL, body);
  }
  addUnitInterest(body: UnitInterestRequest): Promise<SavedInterestReply> {
    return this.post(ProjectEndpoints.ENDPOINT_ADD_UNIT_INTEREST, body);
  }
  updateUnitInterest(body: UnitInterestRequest): Promise<SavedInterestReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UPDATE_UNIT_INTEREST, body);
  }
  /** Deletes an interest; from then on `isInterestDeleted` returns true for it. */
  async deleteUnitInterestItem(body: { UnitInterestId: Id }): Promise<ServiceResponse> {
    const endpoint = ProjectEndpoints.ENDPOINT_DELETE_UNIT_INTEREST_ITEM;
    const reply = await this.post<ServiceResponse>(endpoint, body);
    if (hasCode(reply, ResponseCode.PASS)) this.deletedInterests.add(String(body.UnitInterestId));
    return reply;
  }
  /** Whether the user has deleted this interest, though its page may still be in the history. */
  isInterestDeleted(id: Id): boolean {
    return this.deletedInterests.has(String(id));
  }
  /** Answers "1" with a message when the buyer can't be chosen. */
  validateBuyerForUnitInterest(body: {
    Module: number;
    BuyerId: Id;
    PropertyId: Id;
  }): Promise<ServiceResponse> {
    return this.post(ProjectEndpoints.ENDPOINT_VALIDATE_BUYER_FOR_UNIT_INTEREST, body);
  }
  /** Sends the form's "File", and its "InterestId" where the interest exists. */
  uploadInterestDocument(form: FormData): Promise<UploadReply> {
    return this.http.postRequestFormDataPromise(
      ProjectEndpoints.ENDPOINT_UPLOAD_INTEREST_DOC,
      form,
    );
  }
  /** The link to an interest's document. It contains the sign-in token. */
  getDocumentLink(documentId: Id, interestId: Id = ''): string {
    return this.documents.linkTo(documentId, interestId);
  }
  /** Shows, saves or opens an interest's document, as suits its type and the device. */
  viewInterestDocument(
    slot: DocumentSlot | null | undefined,
    interestId: Id = '',
    subtitle = '',
  ): Promise<void> {
    return this.documents.view(slot, interestId, subtitle);
  }

  /** @deprecated Use `UnitStatuses.load`. */
  setUnitStatusArray(): Promise<void> {
    return this.statuses.load();
  }
  /** @deprecated Use `UnitStatuses.list`. */
  getUnitStatusArray(): readonly UnitStatusSetting[] {
    return this.statuses.list();
  }
  /** The name and colours of a status code; it reads a signal. */
  getStatus(code: Id | null | undefined): UnitStatusSetting | undefined {
    return this.statuses.lookup()(code);
  }

  /** @deprecated Use `unitCell`. */
  GetUnitInfo(unit: UnitRecord | null | undefined): UnitCellModel | null {
    return unit ? unitCell(unit, this.statuses.lookup()) : null;
  }
  /** @deprecated Use `towerGrid`. */
  generateTowerGridUnits(tower: TowerRecord, size: GridSize): TowerGridModel {
    return towerGrid(towerContent(tower, this.statuses.list()), size);
  }
  /** @deprecated Use the function of that name. */
  readonly getFieldValueByName = getFieldValueByName;
  /** @deprecated Use the function of that name. */
  readonly getFieldValueByOrderNo = getFieldValueByOrderNo;

  private post<Reply>(endpoint: ProjectEndpoints, body: object): Promise<Reply> {
    return this.http.postRequestPromise(endpoint, body);
  }
}
