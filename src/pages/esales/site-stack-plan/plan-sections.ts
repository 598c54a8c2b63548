import { ResponseCode } from '#core/constants/response-code';
import { hasCode } from '#core/functions/reply-codes';
import type { PlanListReply, SitePlanEntry, StackPlan } from '#domain/units/plan-list';

/** A project's plans as the hub lists them. */
export interface PlanSections {
  /** The service says that there are none. */
  isEmpty: boolean;
  /** Its message about that, or about a missing featured plan. */
  message?: string;
  /** The site plan that is shown with its picture. */
  featureSiteplan?: SitePlanEntry;
  /** The site plans but for the featured one. */
  siteplans: readonly SitePlanEntry[];
  stackplans: readonly StackPlan[];
  siteplanImages: readonly SitePlanEntry[];
  siteplanOthers: readonly SitePlanEntry[];
}

/** The sections of a reply; all are empty without one, and for a refusal. Only the first site plan can be featured. */
export function planSections(reply: PlanListReply | undefined): PlanSections {
  const isEmpty = hasCode(reply, ResponseCode.ZERO_STATE);
  const lists: PlanListReply = hasCode(reply, ResponseCode.PASS) ? reply : {};
  const siteplans = lists.SitePlans ?? [];
  const featureSiteplan = siteplans.at(0)?.IsFeature ? siteplans[0] : undefined;
  return {
    isEmpty,
    message: (isEmpty ? reply : lists).Message,
    featureSiteplan,
    siteplans: siteplans.filter((plan) => plan !== featureSiteplan),
    stackplans: lists.StackPlans ?? [],
    siteplanImages: lists.SitePlanImages ?? [],
    siteplanOthers: lists.SitePlanOthers ?? [],
  };
}
