import type { TaskFilter } from '#core/constants/task-codes';
import type { Id } from './id';

/** The filter with which the lead list opens. */
export interface LeadListNavState {
  stage?: Id[];
  task?: TaskFilter[];
  tag?: Id[];
  leadqualification?: Id[];
  property?: Id[];
  agent?: Id[];
  /** Leads without an agent. */
  unassigned?: boolean;
}
