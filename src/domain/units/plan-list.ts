import type { Id } from '../../core/models/id';
import type { ServiceResponse } from '../../core/models/service-response';

/** A drawing of a project's ground. */
export interface SitePlan {
  Id: Id;
  Name: string;
  ImageUrl?: string;
  /** The plan that the project shows first. */
  IsFeature?: boolean;
}

/** A building, or a street of houses, as a table of its units. */
export interface StackPlan {
  Id: Id;
  Name: string;
  /** 2 for houses on their own land. */
  Type?: number;
}

/** All plans of a project; "2" when there are none. */
export interface PlanListReply extends ServiceResponse {
  SitePlans?: SitePlan[];
  StackPlans?: StackPlan[];
  SitePlanImages?: SitePlan[];
  SitePlanOthers?: SitePlan[];
}
