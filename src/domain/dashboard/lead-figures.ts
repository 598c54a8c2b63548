import type { FilterAgent, FilterProject, LeadOrigin } from '#core/models/filter-lists';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import type { ServiceResponse } from '#core/models/service-response';
import type { RankingRow } from './sales-figures';

/** The reply with one of the lists that lead filters offer. */
export interface FilterListsReply extends ServiceResponse {
  PropertyList?: FilterProject[] | null;
  AgentLists?: FilterAgent[] | null;
  Source?: LeadOrigin[] | null;
  Campaign?: LeadOrigin[] | null;
}

/** An agent with overdue tasks. */
export interface AgentTaskRow {
  AgentId: Id;
  AgentName: string;
  /** The initials. */
  ShortName?: string;
  profilePic?: string;
  IsOnline?: boolean;
  OfflineSince?: string;
  TotalTasks: number;
}

export interface AgentTaskCountReply extends ServiceResponse {
  AgentTaskDetail?: AgentTaskRow[] | null;
  /** How many such agents there are. */
  Count?: number;
}

export interface DashboardTasksReply extends ServiceResponse {
  TaskLists?:
    { Key?: number | null; Title?: string; Count?: number; Tasks?: LeadTask[] | null }[] | null;
}

/** The number of active leads in a stage. */
export interface PipelineStageCount {
  Stage: string;
  StageId: Id;
  Count?: number;
}

/** The active leads of a project or of an agent, by stage. */
export interface LeadPipelineCard {
  /** `EmptyGuid` for the leads without an agent. */
  AgentId?: Id;
  Title?: string;
  IsOnline?: boolean;
  /** Set by the page on the card of the leads without an agent. */
  Unassigned?: boolean;
  PipelineInfo?: PipelineStageCount[] | null;
  LeadsWithoutUpComingTask?: number;
  IdleLeads?: number;
  /** -1: unknown. */
  TotalLeadsLost?: number;
}

export type PipelineReply = ServiceResponse & LeadPipelineCard;

export interface TeamPipelineReply extends ServiceResponse {
  AgentPipeline?: LeadPipelineCard[] | null;
}

/** How many leads of a project have no agent. */
export interface UnassignedLeadsEntry {
  PropId: Id;
  PropName: string;
  Count: number;
}

export interface UnassignedLeadsReply extends ServiceResponse {
  UnassignedLeads?: UnassignedLeadsEntry[] | null;
  TotalCount?: number;
}

/** The groups in which sources are counted. */
export type SourceGroup = 'All' | 'Online' | 'Offline';

/** How many leads came from a source. */
export interface SourceShare {
  Name: string;
  Percentage?: number;
  Count?: number;
  Rank: number;
}

export type SourcesReply = ServiceResponse &
  Partial<Record<SourceGroup, SourceShare[] | null> & Record<`${SourceGroup}Total`, number>>;

export type SourcesChartReply = ServiceResponse &
  Partial<Record<SourceGroup, { GroupName: string; Count?: number }[] | null>>;

/** An agent's figure beside the team's best and average; all values lie between 0 and 100. */
export interface AgentMetricReply extends ServiceResponse {
  AgentData?: { Value: number; DisplayText: string } | null;
  BestValue?: number;
  BestDisplayText?: string;
  AverageValue?: number;
  AverageDisplayText?: string;
  GenericTip?: string;
  ChangeFromLastPeriod?: number;
  LastPeriod?: string;
  PerformanceTip?: string;
}

/** The same figure for each agent of a team. */
export interface TeamMetricReply extends ServiceResponse {
  AgentPerformances?: RankingRow[] | null;
  Count?: number;
}

/** An agent's line in the team summary; trends compare with the period before. */
export interface TeamSummaryRow {
  AgentName: string;
  NewLeads?: number;
  NewLeadTrend?: number;
  TotalLeads?: number;
  TotalLeadsTrend?: number;
  Appointments?: number;
  AppointmentsTrend?: number;
  AppointmentsConv?: number;
  Completed?: number;
  CompletedTrend?: number;
  CompletedConv?: number;
}

export interface TeamSummaryReply extends ServiceResponse {
  Items?: TeamSummaryRow[] | null;
}

/** A stage of the funnel: two counts, and texts to show as they are. */
export interface FunnelStage {
  StageId: Id;
  StageName: string;
  TotalLeadsCount: number;
  ActiveLeadsCount: number;
  TotalLeads?: string;
  ActiveLeads?: string;
  ProgressionPercentageOfLeads?: string;
  AverageOfLeads?: string;
  LostLeads?: string;
  LeadsReassignedLeads?: string;
}

export interface FunnelReply extends ServiceResponse {
  ListStageDetails?: FunnelStage[] | null;
  AvgTimeSpent?: number;
  LeadsConverted?: string;
  CurrentLeads?: number;
  TotalLeadsLost?: string;
}

/** The lost leads of a stage by reason, or of a reason by stage. */
export interface LostLeadGroup {
  ParentDetail: string;
  Percentage: number;
  Count?: number;
  CountText: string;
  ChildDetails?: { ChildDetail: string; CountText: string }[] | null;
}

export interface LostLeadsReply extends ServiceResponse {
  LeadFunnelDrillDown?: LostLeadGroup[] | null;
}
