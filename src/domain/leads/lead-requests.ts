import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { ServiceResponse } from '#core/models/service-response';
import type { Lead, LeadGroup, ReassignAgent } from './lead';

/** Asks for a page of the list or of the board. */
export interface LeadListRequest {
  /** From 1. */
  PageIndex: number;
  Sort?: Pick<SortOption, 'Field' | 'Order'>;
  FilterLastUpdate: 0;
  /** The board also sends an empty `stage`. */
  Filter: SelectedFilter & { stage?: readonly Id[] };
  ViewType: 'List';
}

/** Asks for a page of the leads whose name, e-mail address or number contains a text. */
export interface LeadSearchRequest extends Omit<LeadListRequest, 'FilterLastUpdate' | 'Filter'> {
  Filter: SelectedFilter & { BuyerNameEmailMobile: string };
}

export interface LeadListReply extends ServiceResponse {
  LeadsLists?: LeadGroup[] | null;
}

/** Names a lead. */
export interface BuyerRequest {
  BuyerId: Id;
}

/** The lead's fields are beside the envelope; with an `Error` of code "1" or "10" there are none. */
export type LeadDetailReply = ServiceResponse & Partial<Lead>;

/** A lead as the form sends it: the values by field name. */
export interface LeadFormRecord {
  /** Only in an edit. */
  readonly Id?: Id;
  /** Save it although another lead has the same number. */
  readonly Duplicate: boolean;
  readonly [field: string]: unknown;
}

export interface LeadSaveRequest {
  Leads: readonly LeadFormRecord[];
}

export interface LeadSaveReply extends ServiceResponse {
  /** Of a lead that was created. */
  LeadId?: Id;
}

/** Even without `Confirm` this is no dry run: the service makes the change unless it has an objection. */
export interface StageRequest {
  lstStageUpdateRequest: readonly {
    BuyerId: Id;
    StageId?: Id | null;
    /** The lost reason. */
    Remarks?: Id | null;
  }[];
  Confirm: boolean;
  /** The user's remarks. */
  Notes?: string;
}

export interface StatusRequest {
  Leads: readonly Pick<Lead, 'Id' | 'StatusId'>[];
  Confirm: boolean;
}

/** Reassigns or deletes whole leads. The check of a deletion has no `Confirm`. */
export interface LeadsRequest {
  Leads: readonly Lead[];
  Confirm?: boolean;
}

export interface TagRequest extends BuyerRequest {
  TagId: Id;
}

export interface ReassignAgentsReply extends ServiceResponse {
  AgentLists?: ReassignAgent[] | null;
}

/** Asks what was done for a lead in a period. */
export interface ProductivityRequest extends BuyerRequest {
  FilterByDynamicRange: false;
  /** The `Value` of a period. */
  DateRange?: Id;
  StartDate: null;
  EndDate: null;
  FilterAgentId: null;
}

export interface ProductivityReply extends ServiceResponse {
  ApproximateCalls?: number;
  ApproximateDuration?: string;
  ApproximateWhatsapp?: number;
  EmailsSent?: number;
  CompletedTasks?: number;
}

/** One way in which a lead came in. */
export interface SourceCampaign {
  SourceName?: string;
  CampaignName?: string;
  CreatedDateText?: string;
}

export interface SourceCampaignsReply extends ServiceResponse {
  SourceCampaign?: SourceCampaign[] | null;
}

/** A ready-made message; its body may contain markup. */
export interface WhatsappTemplate {
  TemplateName: string;
  TemplateBody: string;
}

export interface WhatsappTemplatesReply extends ServiceResponse {
  WhatsAppTemplates?: WhatsappTemplate[] | null;
}
