import { inject } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { HttpService } from '#core/http/http.service';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type {
  MarketplaceFilterReply,
  MarketplaceReply,
  MediaReply,
  ProjectCheckReply,
  ProjectFilterReply,
  ProjectListReply,
  ProjectQuery,
  UnitFilterReply,
  UnitSummaryReply,
} from './records/replies';

/** What the service expects with each request for whole projects. */
export const wholeProjects = { PropertyOnly: 1, HomeTemplate: 2, IsForTV: false };

/** Requests about projects whose replies are returned unchanged. */
export class ProjectRequests {
  private readonly http = inject(HttpService);

  /** The ids of the projects that pass a filter. */
  filterProjectList(body: object): Promise<ProjectFilterReply> {
    return this.post(ProjectEndpoints.ENDPOINT_PROJECT_FILTER, body);
  }
  getAllMarketplaceProjects(): Promise<MarketplaceReply> {
    return this.post(ProjectEndpoints.ENDPOINT_PROJECT_LIST_MARKETPLACE);
  }
  getMarketplaceFilters(): Promise<MarketplaceFilterReply> {
    return this.post(ProjectEndpoints.ENDPOINT_MARKETPLACE_FILTERS);
  }
  /** A marketplace project; its JSON texts are still to be read. */
  getPropertyDetail(projectId: Id): Promise<ProjectListReply> {
    return this.post(ProjectEndpoints.ENDPOINT_PROJECT_DETAIL_MARKETPLACE, {
      ProjectId: projectId,
      ...wholeProjects,
      IsMarketplace: true,
    });
  }
  getMediaData(body: ProjectQuery): Promise<MediaReply> {
    return this.post(ProjectEndpoints.ENDPOINT_MEDIA, body);
  }
  /** The filters of a project's units. */
  getUnitFilterSetting(body: ProjectQuery): Promise<UnitFilterReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UNIT_FILTER_SETTING, body);
  }
  getUnitSummary(body: ProjectQuery): Promise<UnitSummaryReply> {
    return this.post(ProjectEndpoints.ENDPOINT_UNIT_SUMMARY, body);
  }
  getSitePlan<T = ServiceResponse>(body: object): Promise<T> {
    return this.post(ProjectEndpoints.ENDPOINT_SITEPLAN, body);
  }
  /** What has changed on a site plan. */
  getSitePlanUpdate<T = ServiceResponse>(body: object): Promise<T> {
    return this.post(ProjectEndpoints.ENDPOINT_SITEPLAN_UPDATE, body);
  }
  /** The units of a site plan that pass a filter. */
  getFilteredUnits<T = ServiceResponse>(body: object): Promise<T> {
    return this.post(ProjectEndpoints.ENDPOINT_SITEPLAN_FILTERED_UNTIS, body);
  }
  /** Which project a link means. */
  checkProperty(projectId: Id): Promise<ProjectCheckReply> {
    return this.post(ProjectEndpoints.ENDPOINT_CHECK_PROPERTY, { ProjectId: projectId });
  }

  protected post<T>(endpoint: ProjectEndpoints, body: object = {}): Promise<T> {
    return this.http.postRequestPromise<T>(endpoint, body);
  }
}
