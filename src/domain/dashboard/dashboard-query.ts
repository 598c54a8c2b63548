import type { TaskListKind } from '#core/constants/task-codes';
import type { UserRole } from '#core/constants/user-codes';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { TimeRange } from '#core/models/locale-settings';
import type { SelectedFilter } from '#core/models/selected-filter';

/** A period that a dashboard offers; its `Value` is mostly a `DashboardPeriod`. */
export type PeriodOption = TimeRange;

/** What sales are measured by: "1" their value, "2" their volume. */
export type SalesGroupId = '1' | '2';

/** The chosen lead filter with a widget's own limits. */
export interface DashboardFilter extends SelectedFilter {
  /** The `Value` of the chosen period. */
  readonly Period?: Id;
  /** From 1. */
  readonly PageIndex?: number;
  /** -1 asks for all rows. */
  readonly PageSize?: number;
  /** Which tasks are wanted. */
  readonly Completed?: TaskListKind;
  /** A moment of the day whose tasks are wanted. */
  readonly Schedule?: Date;
  /** Most inventory charts. */
  readonly Limit?: number;
  /** Lost leads by stage (1) or by reason (2). */
  readonly DrillDownBy?: 1 | 2;
}

/** The body of a dashboard request; a caller sets what its endpoint uses. */
export interface DashboardQuery {
  readonly Filter: DashboardFilter;
  readonly Sort?: SortOption;
  /** The section of the lead summary that is detailed. */
  readonly Section?: number;
  readonly GroupId?: SalesGroupId;
  /** Ranks inside the filter's one project. */
  readonly SingleProjectView?: boolean;
  /** The role of the user who asks. */
  readonly role?: UserRole;
}
