import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { Translate } from '#core/models/translate';

/** A drawing of a project's site. */
export interface SitePlanEntry {
  Id: Id;
  Name: string;
  ImageUrl?: string;
  /** The plan that the project shows first. */
  IsFeature?: boolean;
  /** Its heading in a list of all site plans. */
  GroupName?: string;
  /** Its group can be collapsed. */
  Collapsible?: boolean;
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
  SitePlans?: SitePlanEntry[] | null;
  StackPlans?: StackPlan[] | null;
  SitePlanImages?: SitePlanEntry[] | null;
  SitePlanOthers?: SitePlanEntry[] | null;
}

/** The site plans, stack plan images and other plans as one list, each with its group. */
export function groupedSitePlans(
  { SitePlans, SitePlanImages, SitePlanOthers }: PlanListReply,
  translate: Translate,
): SitePlanEntry[] {
  const inGroup = (plans: SitePlanEntry[] | null | undefined, key: string) =>
    (plans ?? []).map((plan) => ({ ...plan, GroupName: translate(key) }));
  return [
    ...inGroup(SitePlans, 'lbl_SitePlan'),
    ...inGroup(SitePlanImages, 'lbl_StackPlanImage'),
    ...inGroup(SitePlanOthers, 'lbl_Others').map((plan) => ({ ...plan, Collapsible: true })),
  ];
}
