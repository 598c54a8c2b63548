import { inject, Injectable } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { DashboardEndpoints as Endpoints } from '#core/constants/endpoints/dashboard-endpoints';
import { UserRole } from '#core/constants/user-codes';
import { HttpService } from '#core/http/http.service';
import type { SortOption } from '#core/models/filter';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import type { DashboardQuery, PeriodOption } from './dashboard-query';
import { leadCycleRows, onlineRateRows } from './demonstration-rows';
import { xAxisLabelLimit } from './figures/periods';
import { trendIcon } from './figures/summaries';
import type * as Leads from './lead-figures';
import type * as Sales from './sales-figures';

/**
 * The requests and stored settings of the dashboards. Replies are returned unchanged; the screens check their codes. A
 * request that takes a `role` is sent in that role, else in the user's own.
 */
@Injectable({ providedIn: 'root' })
export class DashboardService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);

  /** Made-up lead cycle times. */
  readonly getAverageLeadsCycleTime = leadCycleRows;
  /** Made-up online rates. */
  readonly getOnlineRate = onlineRateRows;
  /** @deprecated Use `trendIcon`. */
  readonly getTrendIcon = trendIcon;
  /** @deprecated Use `xAxisLabelLimit`. */
  readonly getXAxisLabelLimit = xAxisLabelLimit;

  /** The agents who have overdue tasks. */
  getAgentTaskCount(query: DashboardQuery, role?: UserRole): Observable<Leads.AgentTaskCountReply> {
    return this.post(Endpoints.ENDPOINT_AGENT_TASK_COUNT, query, role);
  }

  /** The overdue tasks, or those of a day. */
  getAllTasks(query: DashboardQuery, role?: UserRole): Observable<Leads.DashboardTasksReply> {
    return this.post(Endpoints.ENDPOINT_TASK_LIST, query, role);
  }

  /** A project's active leads by stage. */
  getLeadsPipeline(query: DashboardQuery, role?: UserRole): Observable<Leads.PipelineReply> {
    return this.post(Endpoints.ENDPOINT_LEAD_PIPELINE, query, role);
  }

  /** How many leads of each project have no agent. */
  getUnassignedLeads(
    query: DashboardQuery,
    role?: UserRole,
  ): Observable<Leads.UnassignedLeadsReply> {
    return this.post(Endpoints.ENDPOINT_GET_UNASSIGNED_LEADS, query, role);
  }

  /** Each agent's active leads by stage. */
  getTeamActiveLeadsPipeline(query: DashboardQuery): Observable<Leads.TeamPipelineReply> {
    return this.http.postRequest(Endpoints.ENDPOINT_TEAM_PIPELINE, query);
  }

  /** The key figures of a period's sales. */
  getSalesSummary(query: DashboardQuery, role?: UserRole): Promise<Sales.SummaryReply> {
    return firstValueFrom(this.post(Endpoints.ENDPOINT_GET_SALES_SUMMARY, query, role));
  }

  /** The sales over time. */
  getSalesRevenue(query: DashboardQuery, role?: UserRole): Promise<Sales.RevenueReply> {
    return firstValueFrom(this.post(Endpoints.ENDPOINT_GET_SALES_REVENUE, query, role));
  }

  /** Ranks the projects by sales, or the blocks of one. */
  getTopProjectUnitSold(query: DashboardQuery, role?: UserRole): Promise<Sales.RankingReply> {
    return firstValueFrom(this.post(Endpoints.ENDPOINT_GET_TOP_PROJECT_UNIT_SOLD, query, role));
  }

  /** Ranks a project's unit types by sales. */
  getTopProjectUnitType(query: DashboardQuery): Promise<Sales.RankingReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_TOP_PROJECT_UNIT_TYPE, query);
  }

  /** Ranks a project's agents by sales, then its agencies. */
  getTopAgentSales(query: DashboardQuery): Promise<Sales.RankingReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_TOP_AGENT_SALES, query);
  }

  /** One agent's place in a project. */
  getAgentLeaderboard(query: DashboardQuery): Promise<Sales.LeaderboardReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_AGENT_LEADERBOARD, query);
  }

  /** The projects on which the user may filter. */
  getAllProjects(): Promise<Leads.FilterListsReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_ALL_PROJECTS);
  }

  /** The agents on whom the user may filter. */
  getAllAgents(): Promise<Leads.FilterListsReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_ALL_AGENTS);
  }

  /** The sources of leads. */
  getAllSources(): Promise<Leads.FilterListsReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_ALL_SOURCES);
  }

  /** The campaigns. */
  getAllCampaigns(): Promise<Leads.FilterListsReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_GET_ALL_CAMPAIGNS);
  }

  /** The key figures of a period's leads. */
  getSummary(query: DashboardQuery, role?: UserRole): Observable<Sales.SummaryReply> {
    return this.post(Endpoints.ENDPOINT_LEAD_SUMMARY, query, role);
  }

  /** Where the leads of a summary section came from. */
  getSummarySources(query: DashboardQuery): Promise<Leads.SourcesReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_LEAD_SUMMARY_SOURCES, query);
  }

  /** The leads of a summary section over time. */
  getSummarySourcesChart(query: DashboardQuery): Promise<Leads.SourcesChartReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_LEAD_SUMMARY_SOURCES_CHART, query);
  }

  /** How many of the offered leads the user accepted. */
  getAcceptanceRate(query: DashboardQuery, role?: UserRole): Observable<Leads.AgentMetricReply> {
    return this.post(Endpoints.ENDPOINT_AVG_ACCEPTANCE_RATE, query, role);
  }

  /** How many of the offered leads each agent accepted. */
  getAcceptanceRateManager(
    query: DashboardQuery,
    role?: UserRole,
  ): Observable<Leads.TeamMetricReply> {
    return this.post(Endpoints.ENDPOINT_AVG_ACCEPTANCE_RATE_MGR, query, role);
  }

  /** Each agent's leads and appointments. */
  getTeamSummaryAll(query: DashboardQuery): Promise<Leads.TeamSummaryReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_LEAD_TEAM_SUMMARY, query);
  }

  /** How a project's leads get from stage to stage. */
  getFunnelData(query: DashboardQuery, role?: UserRole): Observable<Leads.FunnelReply> {
    return this.post(Endpoints.ENDPOINT_GET_FUNNEL_DATA, query, role);
  }

  /** Where and why leads were lost. */
  getLostLeads(query: DashboardQuery): Observable<Leads.LostLeadsReply> {
    return this.http.postRequest(Endpoints.LOST_LEAD_DRILL_DOWN, query);
  }

  /** Each project's units by status. */
  getInventoryStatus(query: DashboardQuery, role?: UserRole): Promise<Sales.InventoryReply> {
    return firstValueFrom(this.post(Endpoints.ENDPOINT_INVENTORY_STATUS, query, role));
  }

  /** The units of each type and block of a project, by status. */
  getInventoryStatusForProperty(query: DashboardQuery): Promise<Sales.ProjectInventoryReply> {
    return this.http.postRequestPromise(Endpoints.ENDPOINT_INVENTORY_STATUS_FOR_PROPERTY, query);
  }

  /** How soon new leads are contacted: by each agent for a manager, else by the user. */
  getAverageFirstContactTime(
    query: DashboardQuery,
    role?: UserRole,
  ): Observable<Leads.AgentMetricReply & Leads.TeamMetricReply> {
    const endpoint =
      query.role === UserRole.MANAGER
        ? Endpoints.ENDPOINT_AVG_FIRST_CONTACT_MGR
        : Endpoints.ENDPOINT_AVG_FIRST_CONTACT;
    return this.post(endpoint, query, role);
  }

  /** The periods that dashboards offer. */
  getPeriodRange(): Promise<readonly PeriodOption[]> {
    return this.globals.dbget(Stored.TimeRange);
  }

  /** The sort orders of a list, by its name. */
  getSortOrder(key: string): Promise<SortOption[] | undefined> {
    return this.globals.getSortOptions(key);
  }

  /** Whether the user may see leads without an agent. */
  getUnassignedAccess(): Promise<boolean | undefined> {
    return this.globals.getUnassignedAccess();
  }

  private post<Reply>(endpoint: string, query: DashboardQuery, role?: UserRole): Observable<Reply> {
    if (!role) return this.http.postRequest(endpoint, query);
    const asked = { Role: role, IsManager: role === UserRole.MANAGER };
    return this.http.postRequestWithoutUser(endpoint, { ...query, ...this.http.userObj, ...asked });
  }
}
