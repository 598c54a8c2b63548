import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { TimeRange } from '#core/models/locale-settings';

export const ReportFrequency = { DAILY: 0, WEEKLY: 1, MONTHLY: 2 } as const;
export type ReportFrequency = (typeof ReportFrequency)[keyof typeof ReportFrequency];

/** Whose data a report covers. */
export const ReportScope = { OWN: 1, TEAM: 2 } as const;
export type ReportScope = (typeof ReportScope)[keyof typeof ReportScope];

/** The slot of a daily report. */
const NO_SLOT = -1;

export interface ReportType {
  Id: Id;
  Name: string;
  /** The report may cover the team's data. */
  IsTeamScope: boolean;
}

/** A report as the service has stored it. */
export interface ScheduledReport {
  ReportName?: string | null;
  ReportTypeId?: Id;
  IsActive?: boolean;
  ScheduleReportConfig?: {
    /** The `Value` of the reporting period. */
    ReportingFrequency?: number | null;
    Frequency?: number;
    PreferredSlot?: number;
    Data?: number;
    ProjectList?: Id[] | null;
  } | null;
}

/** The values of the report form. */
export interface ScheduledReportForm {
  /** Null until something is typed. */
  reportName: string | null;
  reportTypeId?: Id;
  /** A `ReportScope`. */
  data: number;
  projectIds: readonly Id[];
  reportingPeriod?: Id;
  /** A `ReportFrequency`. */
  frequency: number;
  /** The day of the week from Sunday, or of the month, counted from 1. */
  preferredSlot?: number;
  /** 1 active, 0 paused. */
  active: number;
}

/** The form before anything is loaded. */
export const EMPTY_REPORT: ScheduledReportForm = {
  reportName: null,
  data: ReportScope.OWN,
  projectIds: [],
  frequency: ReportFrequency.DAILY,
  active: 1,
};

/** What a new report starts with: the first of each list. */
export function presetsOf(choices: {
  types: readonly ReportType[];
  periods: readonly TimeRange[];
  projects: readonly { Id: Id }[];
}): Partial<ScheduledReportForm> {
  return {
    reportTypeId: choices.types[0]?.Id,
    reportingPeriod: choices.periods[0]?.Value,
    projectIds: choices.projects.slice(0, 1).map(({ Id }) => Id),
    preferredSlot: NO_SLOT,
  };
}

/** The form of a stored report, with all its projects, including those that the user may no longer see. */
export function formOf(report: ScheduledReport): ScheduledReportForm {
  const config = report.ScheduleReportConfig ?? {};
  return {
    reportName: report.ReportName ?? null,
    reportTypeId: report.ReportTypeId,
    data: config.Data ?? EMPTY_REPORT.data,
    projectIds: config.ProjectList ?? [],
    reportingPeriod: config.ReportingFrequency?.toString(),
    frequency: config.Frequency ?? EMPTY_REPORT.frequency,
    preferredSlot: config.PreferredSlot,
    active: report.IsActive ? 1 : 0,
  };
}

/** Whether a report of this type may cover the team's data; one of an unknown type may. */
export function isTeamScope(types: readonly ReportType[], typeId: Id | undefined): boolean {
  return types.find(({ Id }) => sameId(Id, typeId))?.IsTeamScope ?? true;
}

/** The request that saves or sends a report. */
export function reportBody(form: ScheduledReportForm) {
  return {
    ReportName: form.reportName,
    ReportPreferredSlot: form.preferredSlot,
    ReportPrjId: form.projectIds.join(','),
    ReportReportingPeriod: form.reportingPeriod?.toString(),
    ReportTypeId: form.reportTypeId,
    Frequency: form.frequency,
    IsActive: form.active,
    Data: form.data,
  };
}
