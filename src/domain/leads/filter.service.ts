import { inject, Injectable } from '@angular/core';
import { DashboardEndpoints } from '../../core/constants/endpoints/dashboard-endpoints';
import { FilterCacheKey } from '../../core/constants/storage-keys';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { ServiceResponse } from '../../core/models/service-response';
import { CacheService } from '../../core/state/cache.service';
import { GlobalService } from '../../core/state/global.service';

/** An agent as lead filters offer them. */
export interface FilterAgent {
  readonly Id: Id;
  readonly FullName: string;
  readonly IsActive?: boolean;
}

/** A project on which the user may filter. */
export interface FilterProject {
  readonly Id: Id;
  readonly Name: string;
  readonly AdditionalInfo?: string;
}

/** The choices of lead filters. Each list is fetched once and kept until the user or organisation changes. */
@Injectable({ providedIn: 'root' })
export class FilterService {
  private readonly http = inject(HttpService);
  private readonly cache = inject(CacheService);
  private readonly globals = inject(GlobalService);

  /** The projects on which the user may filter; nothing when the service gives no list. */
  allProjects(): Promise<readonly FilterProject[] | undefined> {
    return this.kept(FilterCacheKey.PROJECT_FILTER, async () => {
      const endpoint = DashboardEndpoints.ENDPOINT_GET_ALL_PROJECTS;
      type Reply = ServiceResponse & { PropertyList?: FilterProject[] };
      return (await this.http.postRequestPromise<Reply>(endpoint)).PropertyList;
    });
  }

  /** The agents whom the user may see, one for a sales person; nothing for prospects and inside the agent portal. */
  async allAgents(): Promise<readonly FilterAgent[] | undefined> {
    if (this.globals.fromPelwick || this.globals.isProspect) return undefined;
    return this.kept(FilterCacheKey.AGENT_FILTER, async () => {
      const endpoint = DashboardEndpoints.ENDPOINT_GET_ALL_AGENTS;
      type Reply = ServiceResponse & { AgentLists?: FilterAgent[] };
      return (await this.http.postRequestPromise<Reply>(endpoint)).AgentLists;
    });
  }

  /** The cache holds the request itself: who asks meanwhile shares it, and a sign-out drops a reply on its way. */
  private kept<T>(key: FilterCacheKey, fetch: () => Promise<T>): Promise<T> {
    const held = this.cache.get<Promise<T>>(key);
    if (held) return held;
    const request = fetch();
    const forget = () => {
      if (this.cache.get(key) === request) this.cache.set(key, undefined);
    };
    this.cache.set(key, request);
    request.then((list) => list ?? forget(), forget);
    return request;
  }
}
