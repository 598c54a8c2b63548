import type { LeadQualificationStatus } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { NamedEntry } from '#core/models/locale-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { OtherLeadProperty } from '#shared/pickers/project-selector/other-lead-property';

/** Whether a lead belongs to the signed-in user or to somebody else. */
export const AssignmentCode = { UNASSIGNED: 0, OWN: 1, OTHER: 2 } as const;
export type AssignmentCode = (typeof AssignmentCode)[keyof typeof AssignmentCode];

/** What is planned next with a lead. */
export interface NextActivity {
  readonly Title?: string;
  /** When it is due. */
  readonly Notes?: string;
  /** Icon classes of the title and of the notes. */
  readonly ScheduleIcon?: string;
  readonly DueIcon?: string;
}

/** A buyer's interest in one project. It may have no stage, status, project or agent. */
export interface Lead {
  /** Requests call it `BuyerId`. */
  readonly Id: Id;
  readonly Name?: string;
  readonly Mobile?: string;
  readonly Email?: string;
  readonly StageId?: Id | null;
  readonly StatusId?: Id | null;
  readonly AgentId?: Id | null;
  readonly AgentName?: string;
  readonly AssignmentCode?: AssignmentCode;
  readonly AssignmentText?: string;
  readonly PropertyId?: Id | null;
  readonly PropertyName?: string;
  readonly SubPropertyName?: string;
  /** In how many further projects the same person is a lead. */
  readonly PropertyCount?: number;
  readonly Tags?: readonly NamedEntry[] | null;
  /** Names of the lead's sources and campaigns. */
  readonly Sources?: readonly string[] | null;
  readonly Campaigns?: readonly string[] | null;
  /** Nobody has worked on the lead for some days. */
  readonly Idle?: boolean;
  readonly LastActivity?: { readonly Notes?: string } | null;
  readonly NextActivity?: NextActivity | null;
  /** A text of the service, shown as a tip. */
  readonly BlockedLeadMessage?: string;
  readonly UnitInterestCount?: number;
  /** All leads of the same person, this one included. */
  readonly OtherLeadProperties?: readonly OtherLeadProperty[] | null;
  /** The history of its sources can be opened. */
  readonly ShowSourceCampaignDetails?: boolean;
  readonly leadQualificationStatus?: LeadQualificationStatus;
  /** The lost reason that was chosen for a move. */
  readonly Notes?: Id | null;
  /** The values of the configured lead form, by field name. */
  readonly [field: string]: unknown;
}

/** Some leads of a list: the new, ongoing or completed ones, or those of a stage. */
export interface LeadGroup {
  /** On the board, the stage's id. */
  readonly Key?: Id;
  readonly Title?: string;
  /** How many there are on all pages. */
  readonly Count: number;
  readonly Leads?: readonly Lead[] | null;
}

/** An agent to whom leads can be given. */
export interface ReassignAgent {
  readonly Id: Id;
  readonly FullName: string;
  readonly IsOnline?: boolean;
  readonly ActiveLeadCount?: number | string;
  readonly AvgFirstContactTime?: string;
}

/** Whether a reply of "LeadDetail" contains the lead: not when the service has refused, such as for a deleted one. */
export function isLead(reply: (ServiceResponse & Partial<Lead>) | undefined): reply is Lead {
  return !!reply && !reply.Error && reply.Id != null;
}

/** Whether the lead has this tag. */
export function hasTag(lead: Lead, tagId: Id | undefined): boolean {
  return !!lead.Tags?.some((tag) => sameId(tag.Id, tagId));
}
