import { inject, Injectable } from '@angular/core';
import { ResponseCode } from '../../../../core/constants/response-code';
import { NotificationService } from '../../../../core/feedback/notification.service';
import { hasCode } from '../../../../core/functions/reply-codes';
import { TranslationService } from '../../../../core/translation/translation.service';
import type { ProjectRecord } from '../../../../domain/projects/records/project-record';
import type { PlanListReply, SitePlan } from '../../../../domain/units/plan-list';
import { UnitService } from '../../../../domain/units/unit.service';

/** A plan as the page of site plans lists it. */
export interface GroupedPlan extends SitePlan {
  GroupName: string;
  /** The group can be folded away. */
  Collapsible?: true;
}

/** Finds the site plans of a project. */
@Injectable({ providedIn: 'root' })
export class SitePlanList {
  private readonly units = inject(UnitService);
  private readonly notifications = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  /** None when there are none, or when they can't be had: then the user is told. */
  async load({ Id, isMarketplace }: ProjectRecord): Promise<GroupedPlan[]> {
    try {
      const query = { PropertyId: Id, IsMarketplace: isMarketplace };
      const reply = await this.units.getStackPlanList(query);
      return hasCode(reply, ResponseCode.PASS) ? this.grouped(reply) : [];
    } catch {
      void this.notifications.showError(this.translation.translate('lbl_ErrorLoadSiteStackplan'));
      return [];
    }
  }

  private grouped({ SitePlans, SitePlanImages, SitePlanOthers }: PlanListReply): GroupedPlan[] {
    const inGroup = (plans: SitePlan[] | undefined, key: string) =>
      (plans ?? []).map((plan) => ({ ...plan, GroupName: this.translation.translate(key) }));
    return [
      ...inGroup(SitePlans, 'lbl_SitePlan'),
      ...inGroup(SitePlanImages, 'lbl_StackPlanImage'),
      ...inGroup(SitePlanOthers, 'lbl_Others').map((plan) => ({
        ...plan,
        Collapsible: true as const,
      })),
    ];
  }
}
