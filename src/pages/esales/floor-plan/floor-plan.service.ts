import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { HttpService } from '#core/http/http.service';
import type { RequestFilter, SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import type { FloorPlanRecord } from '#domain/projects/floor-plan/floor-plan-record';

/** The filter and the order of the requested floor plans. */
export interface FloorPlanRequest {
  PropertyId?: Id;
  IsMarketplace?: boolean;
  Sort?: SortOption;
  Filter?: RequestFilter;
}

/** Code "0" brings plans, code "2" a message that there are none. */
export interface FloorPlanReply extends ServiceResponse {
  FloorPlans?: FloorPlanRecord[] | null;
  /** Prospects may see how many units are left. */
  ViewStatus?: boolean;
}

/** Asks for the floor plans of a project. */
@Injectable({ providedIn: 'root' })
export class FloorPlanService {
  private readonly globals = inject(GlobalService);
  private readonly http = inject(HttpService);

  getFloorPlans(request: FloorPlanRequest): Promise<FloorPlanReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_FLOORPLAN, { ...request });
  }

  /** The stored sort options of a screen. */
  getSortOrder(key: string): Promise<SortOption[] | undefined> {
    return this.globals.getSortOptions(key);
  }
}
