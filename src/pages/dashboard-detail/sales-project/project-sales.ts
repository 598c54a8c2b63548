import { computed, inject, signal, type Signal, type WritableSignal } from '@angular/core';
import { EMPTY } from 'rxjs';
import { SalesBreakdownType } from '#core/constants/dashboard-codes';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { Viewport } from '#core/platform/viewport';
import { SalesScope } from '#domain/dashboard-ui/sales/sales-scope';
import type { SalesProjectNavState } from '#domain/dashboard/dashboard-links';
import type {
  DashboardFilter,
  DashboardQuery,
  SalesGroupId,
} from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { SALES_BREAKDOWNS } from '#domain/dashboard/sales-breakdowns';
import type { LeaderboardReply } from '#domain/dashboard/sales-figures';
import { SalesWidgets } from '#domain/dashboard/sales-widgets';
import { WIDGET_DELAY, WidgetState } from '#domain/dashboard/widget-state';
import { FilterService } from '#domain/leads/filter.service';
import { viewedAgent } from './agent-view';

/** How many agents and agencies the page shows. */
const AGENT_ROWS = 6;

/** The widgets of one project's sales, and what reloads them. Create it in an injection context. */
export class ProjectSales {
  private readonly dashboard = inject(DashboardService);
  private readonly filters = inject(FilterService);
  /** How many blocks and unit types the page shows. */
  private readonly WIDGET_PAGE_SIZE = inject(Viewport).isDesktop() ? 4 : 3;
  private readonly projectId: WritableSignal<Id>;
  private readonly agentId = computed(() => viewedAgent(this.scope.filterDataOut()));

  readonly selectedProjectId: Signal<Id>;
  readonly scope: SalesScope;
  /** The page is about one agent, and shows their rank. */
  readonly isAgentView = computed(() => this.agentId() !== undefined);

  readonly sales = new SalesWidgets(() => this.filter(), 'lbl_ViewProject');
  readonly rankings = [
    this.ranking(SalesBreakdownType.BY_BLOCK, this.WIDGET_PAGE_SIZE),
    this.ranking(SalesBreakdownType.BY_UNIT_TYPE, this.WIDGET_PAGE_SIZE),
    this.ranking(SalesBreakdownType.BY_AGENTS_AGENCIES, AGENT_ROWS),
  ];
  readonly isRanking = computed(() => this.rankings.some(({ widget }) => widget.loading()));
  readonly agentLeaderboardObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () => {
      const agent = this.agentId();
      if (agent === undefined) return EMPTY; // the filter has changed during the wait
      return this.dashboard.getAgentLeaderboard(this.query({ Agent: [agent] }));
    },
    read: answered<LeaderboardReply>,
  });

  constructor({ projectId, period, agents }: SalesProjectNavState) {
    this.projectId = signal(projectId);
    this.selectedProjectId = this.projectId.asReadonly();
    const filterData = this.filters
      .getFilterSalesReps()
      .then((items) => this.filters.copyFilters('SalesReps', agents, items));
    this.scope = new SalesScope(period, filterData, () => this.loadAll());
  }

  onProjectChanged(id: Id): void {
    this.projectId.set(id);
    this.scope.reload();
  }

  onSalesToggle(groupId: SalesGroupId): void {
    this.sales.salesGroupId.set(groupId);
    this.scope.reload(() => this.loadMeasured());
  }

  /** Loads all widgets again in the background. */
  refresh(): void {
    const rankings = this.rankings.map(({ widget }) => widget);
    for (const widget of [...this.sales.widgets, ...rankings]) widget.refresh();
    if (this.isAgentView()) this.agentLeaderboardObj.refresh();
  }

  private loadAll(): void {
    this.sales.salesSummaryObj.run();
    this.loadMeasured();
    if (this.isAgentView()) this.agentLeaderboardObj.run();
  }

  private loadMeasured(): void {
    this.sales.salesChartObj.run();
    for (const { widget } of this.rankings) widget.run();
  }

  private ranking(type: SalesBreakdownType, PageSize: number) {
    const { titleKey, other, request, read } = SALES_BREAKDOWNS[type];
    const widget = new WidgetState({
      wait: WIDGET_DELAY,
      request: () => this.dashboard[request](this.query({ PageSize })),
      read,
      isEmpty: ({ count }) => !count,
    });
    return { type, titleKey, other, widget };
  }

  private filter(): DashboardFilter {
    return { ...this.scope.filter(), Property: [this.projectId()] };
  }

  private query(fields: DashboardFilter): DashboardQuery {
    return {
      Filter: { ...this.filter(), ...fields },
      GroupId: this.sales.salesGroupId(),
      SingleProjectView: true,
    };
  }
}
