import type { Id } from '#core/models/id';
import type { LeadTask, TaskActivity } from '#core/models/lead-task';
import type { ServiceResponse } from '#core/models/service-response';
import type { BuyerRequest } from './lead-requests';

/** Asks for a page of a lead's tasks, of its life cycle or of its remarks. */
export interface TaskListRequest extends BuyerRequest {
  Filter: {
    /** Task types; none or empty: all. */
    Type?: readonly Id[];
    BookMarked?: boolean;
    LifeCycleEvents?: boolean;
    AllRemarks?: boolean;
    PageIndex?: number;
  };
  /** For the life cycle. */
  ProjectId?: Id | null;
  /** For the remarks, whose page is beside the filter. */
  PageIndex?: number;
}

/** Some entries of a lead's history under one heading. */
export interface TaskGroup {
  /** The service may leave out a 0. */
  Key?: number;
  Title?: string;
  Order?: number;
  /** How many there are on all pages. */
  Count?: number;
  Tasks?: readonly LeadTask[] | null;
}

/** Code "2" when there is nothing to show. */
export interface TaskListReply extends ServiceResponse {
  TaskLists?: TaskGroup[] | null;
  /** Logged calls that aren't linked to a task yet. */
  UnlinkedActions?: TaskActivity[] | null;
}

export interface TasksReply extends ServiceResponse {
  Tasks?: LeadTask[] | null;
}

/** Names a task to pin or unpin. */
export interface BookmarkRequest {
  ActivityId: Id;
}
