import { inject, Injectable } from '@angular/core';
import { UserRole } from '#core/constants/user-codes';
import type { FilterProject } from '#core/models/filter-lists';
import { GlobalService } from '#core/state/global.service';
import type { DashboardFilter, PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { ownAcceptanceRate, ownFirstContactTime } from '#domain/dashboard/figures/own-metrics';
import { teamRanking } from '#domain/dashboard/figures/rankings';
import { leadSummary } from '#domain/dashboard/figures/summaries';
import { WIDGET_DELAY, WidgetState } from '#domain/dashboard/widget-state';
import { HomeScope, WIDGET_PAGE_SIZE } from '../home-scope';
import type { HomeTab } from '../home-tab';

/** The rankings of agents show their best three at every width. */
const BEST_AGENTS: DashboardFilter = { PageIndex: 1, PageSize: WIDGET_PAGE_SIZE };
/** Milliseconds that the team's acceptance rate waits for the other requests. */
const TEAM_ACCEPTANCE_DELAY = 500;

/** The widgets of the Leads stats tab. */
@Injectable()
export class LeadStatsWidgets implements HomeTab {
  private readonly dashboard = inject(DashboardService);
  private readonly globals = inject(GlobalService);
  private readonly scope = inject(HomeScope);

  readonly summaryObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () => this.dashboard.getSummary({ Filter: this.ofProject() }, this.scope.role()),
    read: leadSummary,
  });
  readonly acceptanceRateObj = new WidgetState({
    wait: TEAM_ACCEPTANCE_DELAY,
    request: () =>
      this.dashboard.getAcceptanceRateManager(
        { Filter: { ...this.ofProject(), ...BEST_AGENTS } },
        this.scope.role(),
      ),
    read: teamRanking,
  });
  readonly acceptanceRateSPObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getAcceptanceRate({ Filter: this.ofProject() }, this.scope.role()),
    read: ownAcceptanceRate,
  });
  readonly firstContactObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getAverageFirstContactTime(
        { Filter: { ...this.overall(), ...BEST_AGENTS }, role: UserRole.MANAGER },
        this.scope.role(),
      ),
    read: teamRanking,
  });
  readonly firstContactSPObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getAverageFirstContactTime(
        { Filter: this.overall(), role: UserRole.SALES_REP },
        this.scope.role(),
      ),
    read: ownFirstContactTime,
  });

  readonly unitWidgets = [];

  get leadWidgets() {
    return [this.summaryObj, this.acceptanceRate, this.firstContact];
  }

  /** Whether the organisation offers leads to its agents, who may accept them. */
  isAcceptanceApplicable(): boolean {
    return !!this.globals.orgSettings.LeadQueueAcceptanceBased;
  }

  load(): void {
    this.summaryObj.clear();
    this.acceptanceRate.clear();
    this.firstContact.run();
  }

  refresh(): void {
    if (this.scope.pagerSelectedProject()) this.loadProject();
    this.firstContact.run();
  }

  onPeriodChanged(period: PeriodOption): void {
    this.scope.selectedPeriod.set(period);
    this.scope.whenRead(() => this.refresh());
  }

  onProjectChanged(project: FilterProject): void {
    this.scope.pagerSelectedProject.set(project);
    this.scope.whenRead(() => this.loadProject());
  }

  private loadProject(): void {
    this.summaryObj.run();
    if (this.isAcceptanceApplicable()) this.acceptanceRate.run();
  }

  private get acceptanceRate() {
    return this.scope.isManager() ? this.acceptanceRateObj : this.acceptanceRateSPObj;
  }

  private get firstContact() {
    return this.scope.isManager() ? this.firstContactObj : this.firstContactSPObj;
  }

  private overall(): DashboardFilter {
    return this.scope.filterWith(this.scope.period());
  }

  private ofProject(): DashboardFilter {
    return { ...this.overall(), ...this.scope.project() };
  }
}
