/** The `OrderNo` of the stage and of the status of a lead that is lost. */
export const LostOrderNo = 99;

/** Actions on one or several leads. */
export const LeadAction = {
  MOVE_LEAD: 'moveLead',
  MOVE_MULTIPLE: 'moveMultiple',
  REASSIGN_LEAD: 'reassignLead',
  REASSIGN_MULTIPLE: 'reassignMultiple',
  DELETE_LEAD: 'deleteLead',
  DELETE_MULTIPLE: 'deleteMultiple',
  UPDATE_STATUS_LEAD: 'updateStatus',
  UPDATE_STATUS_MULTIPLE: 'updateStatusMultiple',
  DUPLICATE_LEAD: 'duplicateLead',
  EDIT_LEAD: 'editLead',
  ADD_CONTACT: 'addContact',
} as const;
export type LeadAction = (typeof LeadAction)[keyof typeof LeadAction];

/** Kinds of lead filter lists. */
export const FilterCategory = {
  PROJECT: 1,
  SALES_REP: 2,
  STAGE: 3,
  STATUS: 4,
  TAG: 5,
  TASK: 6,
  UNASSIGNED: 7,
  SOURCE: 8,
  CAMPAIGN: 9,
  LEAD_QUALIFICATION: 10,
} as const;
export type FilterCategory = (typeof FilterCategory)[keyof typeof FilterCategory];

/** A lead's qualification. */
export const LeadQualificationStatus = {
  Verified: 0,
  Partial_Verified: 1,
  Not_Verified: 2,
  Not_Show: 3,
} as const;
export type LeadQualificationStatus =
  (typeof LeadQualificationStatus)[keyof typeof LeadQualificationStatus];

/** The answer to an offered lead. */
export const LeadOfferAction = {
  ACCEPT: 1,
  REJECT: 0,
} as const;
export type LeadOfferAction = (typeof LeadOfferAction)[keyof typeof LeadOfferAction];

/** Whether a stage ends the pipeline, and how. */
export const StageTerminalStatus = {
  NONTERMINAL: 0,
  POSITIVE: 1,
  NEGATIVE: 2,
} as const;
export type StageTerminalStatus = (typeof StageTerminalStatus)[keyof typeof StageTerminalStatus];

/** Tabs of the lead detail page. */
export const LeadDetailTab = {
  Tasks: 1,
  Details: 2,
  Lifecycle: 3,
  Ballot: 4,
  Units: 5,
  Productivity: 6,
} as const;
export type LeadDetailTab = (typeof LeadDetailTab)[keyof typeof LeadDetailTab];

/** The id for no agent, for idle leads and for external agencies. */
export const EmptyGuid = '00000000-0000-0000-0000-000000000000';
