import { DestroyRef, inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { load } from '#shared/page/load';
import { groupedSitePlans, type PlanListReply, type SitePlanEntry } from './plan-list';
import type { SitePlanNavState, StackPlanNavState } from './unit-links';
import { UnitService } from './unit.service';

/** The filters that a plan offers, where its project has them. */
export const PLAN_FILTER_KEYS = [
  'Status',
  'Floorplan',
  'UnitType',
  'Price',
  'Area',
  'Bedrooms',
  'Bathrooms',
] as const;

/** Loads the list of a project's plans under the loader, and tells the user of a failure. Call it in an injection context. */
export function projectPlans(): ProjectPlans {
  return new ProjectPlans();
}

export class ProjectPlans {
  private readonly units = inject(UnitService);
  private readonly notifications = inject(NotificationService);
  private readonly translate = inject(TranslationService).translate;
  private readonly page = inject(DestroyRef);
  private readonly list = load(
    async ({ Id, isMarketplace }: ProjectRecord) =>
      answered(await this.units.getStackPlanList({ PropertyId: Id, IsMarketplace: isMarketplace })),
    {
      loader: true,
      onError: () =>
        void this.notifications.showError(this.translate('lbl_ErrorLoadSiteStackplan')),
    },
  );

  /** The last reply, which may say that there are no plans. */
  readonly reply = this.list.value;
  readonly failed = this.list.failed;

  /** Resolves with the reply; with none when the request failed or the page has gone. */
  async load(project: ProjectRecord): Promise<PlanListReply | undefined> {
    return (await this.list.run(project)) ? this.reply() : undefined;
  }

  /** Every site plan of a reply, under its translated heading. */
  sitePlansOf(reply: PlanListReply | undefined): SitePlanEntry[] {
    return hasCode(reply, ResponseCode.PASS) ? groupedSitePlans(reply, this.translate) : [];
  }

  /** The state for a site plan opened by its address; none, after an alert, when the project has no such plan. */
  async findSitePlan(project: ProjectRecord, id: Id): Promise<SitePlanNavState | undefined> {
    const siteplans = this.sitePlansOf(await this.load(project));
    const selectedSiteplan = this.find(siteplans, id);
    return selectedSiteplan && { siteplans, selectedSiteplan };
  }

  /** The same for a stack plan. */
  async findStackPlan(project: ProjectRecord, id: Id): Promise<StackPlanNavState | undefined> {
    const reply = await this.load(project);
    const stackplans = (hasCode(reply, ResponseCode.PASS) && reply.StackPlans) || [];
    const selectedStackplan = this.find(stackplans, id);
    return selectedStackplan && { stackplans, selectedStackplan };
  }

  private find<Plan extends { Id: Id }>(plans: readonly Plan[], id: Id): Plan | undefined {
    const plan = plans.find(({ Id }) => sameId(Id, id));
    if (!plan && !this.failed() && !this.page.destroyed) void this.notifications.showGenericError();
    return plan;
  }
}
