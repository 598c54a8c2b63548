import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '../../core/constants/endpoints/project-endpoints';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { PlanListReply } from './plan-list';

/** The requests about units and plans. Replies are handed on as they came. */
@Injectable({ providedIn: 'root' })
export class UnitService {
  private readonly http = inject(HttpService);

  /** A project's site plans and stack plans. */
  getStackPlanList(body: { PropertyId: Id; IsMarketplace?: boolean }): Promise<PlanListReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_SITE_STACKPLAN_LIST, body);
  }
}
