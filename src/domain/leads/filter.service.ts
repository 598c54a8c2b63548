import { inject, Injectable } from '@angular/core';
import { EmptyGuid, FilterCategory, LeadQualificationStatus } from '#core/constants/lead-codes';
import { TaskFilter } from '#core/constants/task-codes';
import { answered } from '#core/functions/reply-codes';
import type { ModalResult } from '#core/modals/modals';
import type { FilterItem } from '#core/models/filter';
import type { FilterAgent, FilterProject } from '#core/models/filter-lists';
import type { Id } from '#core/models/id';
import { CacheService, FilterCacheKey } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { barChoicesAsFilter, barItem, withChosenValues } from './filter-bar-items';
import { type FilterChip, FilterModel, type FilterOrigin } from './filter-model';
import { withProjectTies } from './project-ties';

/** What the filter modal closes with. */
export interface FilterModalResult {
  data: { dismissType: 'filter' | 'dismiss'; filterData?: FilterModel };
}

/** The choices of lead filters. Each list is fetched once and kept until the user or organisation changes. */
@Injectable({ providedIn: 'root' })
export class FilterService {
  private readonly dashboard = inject(DashboardService);
  private readonly cache = inject(CacheService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);

  /** The filters of a dashboard's bar with some values chosen. */
  readonly copyFilters = withChosenValues;
  /** The choices of a dashboard's bar, in the format of requests. */
  readonly getConvertedFilters = barChoicesAsFilter;

  /** The projects on which the user may filter; nothing when the service gives no list. */
  allProjects(): Promise<readonly FilterProject[] | undefined> {
    return this.kept(
      FilterCacheKey.PROJECT_FILTER,
      async () => answered(await this.dashboard.getAllProjects()).PropertyList,
    );
  }

  /** The agents whom the user may see, one for a sales person; nothing for prospects and inside the agent portal. */
  allAgents(): Promise<readonly FilterAgent[] | undefined> {
    return this.keptForStaff(
      FilterCacheKey.AGENT_FILTER,
      async () => (await this.dashboard.getAllAgents()).AgentLists,
    );
  }

  /** The sources of leads; nothing for prospects and inside the agent portal. */
  allSources(): Promise<readonly FilterOrigin[] | undefined> {
    return this.keptForStaff(FilterCacheKey.SOURCE_FILTER, async () =>
      (await this.dashboard.getAllSources()).Source?.map(withProjectTies),
    );
  }

  /** The campaigns; nothing for prospects and inside the agent portal. */
  allCampaigns(): Promise<readonly FilterOrigin[] | undefined> {
    return this.keptForStaff(FilterCacheKey.CAMPAIGN_FILTER, async () =>
      (await this.dashboard.getAllCampaigns()).Campaign?.map(withProjectTies),
    );
  }

  /** A model with the choices of these categories and nothing picked. It never fails: a list that did is absent. */
  async getFilterData(categories: readonly FilterCategory[]): Promise<FilterModel> {
    const wants = (category: FilterCategory) => categories.includes(category);
    const fetched = <T>(category: FilterCategory, list: () => Promise<readonly T[] | undefined>) =>
      wants(category) ? list().catch(() => undefined) : [];
    const chips = (category: FilterCategory, list: readonly FilterChip[]) =>
      wants(category) ? list.map((chip) => ({ ...chip, selected: false })) : [];
    const { CrmStageSettings, CrmStatusSettings, CrmSettings } = this.globals;

    const model = new FilterModel().with({
      projects: await fetched(FilterCategory.PROJECT, async () => (await this.allProjects()) ?? []),
      salesReps: await fetched(FilterCategory.SALES_REP, () => this.allAgents()),
      sources: await fetched(FilterCategory.SOURCE, () => this.allSources()),
      campaigns: await fetched(FilterCategory.CAMPAIGN, () => this.allCampaigns()),
      stage: chips(FilterCategory.STAGE, CrmStageSettings),
      status: chips(FilterCategory.STATUS, CrmStatusSettings),
      tags: chips(FilterCategory.TAG, [
        ...(CrmSettings.Favourite ? [CrmSettings.Favourite] : []),
        this.chip(EmptyGuid, 'lbl_tag_Idle'),
      ]),
      tasks: chips(FilterCategory.TASK, [
        this.chip(TaskFilter.NoUpComing, 'lbl_NoUpcomingTask'),
        this.chip(TaskFilter.Overdue, 'lbl_OverdueTasks'),
      ]),
      leadqualification: chips(FilterCategory.LEAD_QUALIFICATION, [
        this.chip(LeadQualificationStatus.Verified, 'lbl_lead_qualification_status_verified'),
        this.chip(
          LeadQualificationStatus.Not_Verified,
          'lbl_lead_qualification_status_not_verified',
        ),
      ]),
    });
    if (!wants(FilterCategory.UNASSIGNED)) return model.removeUnassignedFromAgent();
    const seesTeam = (model.salesReps?.length ?? 0) > 1;
    return seesTeam && (await this.globals.getUnassignedAccess())
      ? model.addUnassignedToAgent()
      : model;
  }

  /** @deprecated Use `FilterModel.cleared`. */
  resetFilter(model: FilterModel): FilterModel {
    return model.cleared();
  }

  /** The projects and the agents as filters of a dashboard's bar. */
  async getFilterProjectsAndSalesReps(): Promise<FilterItem[]> {
    const { projects } = await this.getFilterData([FilterCategory.PROJECT]);
    const title = this.translation.translate('lbl_Projects');
    const items = projects?.length ? [barItem('Projects', title, projects)] : [];
    return [...items, ...(await this.getFilterSalesReps())];
  }

  /** The agents as a filter of a dashboard's bar; none for a user who gets no agents. */
  async getFilterSalesReps(): Promise<FilterItem[]> {
    const { salesReps } = await this.getFilterData([FilterCategory.SALES_REP]);
    const agents = salesReps?.map(({ Id, FullName }) => ({ Id, Name: FullName }));
    return agents ? [barItem('SalesReps', this.translation.translate('lbl_SalesRep'), agents)] : [];
  }

  /** The result of the filter modal; none when it was closed without applying. */
  checkIfNOTEmpty(result: ModalResult<FilterModalResult> | undefined): FilterModel | undefined {
    return result?.data?.data.filterData;
  }

  private chip(Id: Id, key: string): FilterChip {
    return { Id, Name: this.translation.translate(key) };
  }

  private async keptForStaff<T>(
    key: FilterCacheKey,
    fetch: () => Promise<T | null | undefined>,
  ): Promise<T | undefined> {
    return this.globals.fromPelwick || this.rights.isProspect() ? undefined : this.kept(key, fetch);
  }

  /** The cache contains the request itself: later callers share it, and a sign-out drops a pending reply. */
  private kept<T>(
    key: FilterCacheKey,
    fetch: () => Promise<T | null | undefined>,
  ): Promise<T | undefined> {
    const cached = this.cache.get<Promise<T | undefined>>(key);
    if (cached) return cached;
    const request = fetch().then((list) => list ?? undefined);
    const forget = () => {
      if (this.cache.get(key) === request) this.cache.set(key, undefined);
    };
    this.cache.set(key, request);
    request.then((list) => list ?? forget(), forget);
    return request;
  }
}
