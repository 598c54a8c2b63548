import { inject, Injectable } from '@angular/core';
import { LeadStatsType } from '#core/constants/dashboard-codes';
import { TaskListKind } from '#core/constants/task-codes';
import type { Id } from '#core/models/id';
import { taskListLink } from '#core/navigation/links';
import type { PipelineCount } from '#domain/dashboard-ui/counted-leads';
import { DrillDowns } from '#domain/dashboard-ui/drill-downs';
import type { FunnelRow } from '#domain/dashboard-ui/funnel/funnel.component';
import * as links from '#domain/dashboard/dashboard-links';
import type { InventoryCardModel } from '#domain/dashboard/figures/inventory';
import type { AgentTaskRow } from '#domain/dashboard/lead-figures';
import type { RankingRow, SummarySection } from '#domain/dashboard/sales-figures';
import { projectListLink } from '#domain/projects/project-links';
import { pageNavigator } from '#shared/page/page-navigator';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';
import { HomeScope } from './home-scope';

/**
 * Opens what a tap on the dashboard leads to, with the filter, project and period of the tapped figure. Only a statistic
 * of the whole team leaves the filter out.
 */
@Injectable()
export class HomeLinks {
  private readonly scope = inject(HomeScope);
  private readonly navigator = pageNavigator();
  private readonly drillDowns = new DrillDowns();
  private readonly filter = this.scope.filter.selected;
  private readonly project = this.scope.pagerSelectedProject;
  private readonly period = this.scope.selectedPeriod;

  readonly updateTask = this.drillDowns.updateTask.bind(this.drillDowns);

  onViewAllUnassignedLeads(): void {
    void this.navigator.open(links.unassignedLeadsLink, { property: this.filter().Property });
  }

  onOverdueTaskItemClick({ AgentId }: AgentTaskRow): void {
    this.drillDowns.openOverdueLeads(AgentId, this.filter());
  }

  /** Opens the overdue tasks, counted by agent. */
  gotoAllManagerViewTasks(date: Date): void {
    this.openTasks(TaskListKind.Overdue, date, { isManager: true });
  }

  gotoAllTasks(kind: TaskListKind, date: Date): void {
    this.openTasks(kind, date, { isManager: false });
  }

  onTodayTaskZeroClicked(zeroState: ZeroStateData): void {
    this.drillDowns.followSuggestion(zeroState, this.filter());
  }

  onLeadPipeLineClicked(count: PipelineCount | { LostLeads: Id }): void {
    const property = this.project();
    if (property) this.drillDowns.openPipelineCount(count, { property, agent: this.agents });
  }

  onViewAllPipeline(): void {
    const property = this.project();
    if (property) void this.navigator.open(links.pipelineLink, { property, agent: this.agents });
  }

  /** Opens the leads behind a row under the funnel. */
  processListClicked(row: FunnelRow): void {
    const property = this.project();
    if (!property) return;
    if (row === 'LostLeads')
      void this.navigator.open(links.lostLeadsLink, { property, agent: this.agents });
    if (row === 'CurrentLeads')
      this.drillDowns.openCurrentLeads(this.scope.filterWith(this.scope.project()));
  }

  gotoAllInventory(): void {
    void this.navigator.open(links.inventoryStatusLink, { property: this.filter().Property });
  }

  onInventoryCardClick({ extras }: InventoryCardModel): void {
    void this.navigator.open(links.inventoryDetailLink.at({ id: extras.GroupId }));
  }

  onProjectPerfClicked({ Id }: RankingRow): void {
    const state = { period: this.period(), projectId: Id, agents: this.agents };
    void this.navigator.open(links.salesProjectLink, state);
  }

  onViewAllProjectsSales(): void {
    const state = { period: this.period(), projects: this.filter().Property, agents: this.agents };
    void this.navigator.open(links.salesAllProjectsLink, state);
  }

  onSaleChartZeroStateClicked(): void {
    void this.navigator.open(projectListLink, { rootPage: false });
  }

  onViewAllAcceptanceRate(): void {
    void this.navigator.open(links.leadStatsLink, {
      type: LeadStatsType.ACCEPTANCE_RATE,
      period: this.period(),
      property: this.project(),
    });
  }

  onViewAllFirstContactTime(): void {
    const state = { type: LeadStatsType.FIRST_CONTACT, period: this.period() };
    void this.navigator.open(links.leadStatsLink, state);
  }

  onViewSourceClicked(section: SummarySection): void {
    const property = this.project();
    if (!property) return;
    const state = { section, property, agent: this.agents, period: this.period() };
    void this.navigator.open(links.leadSourceLink, state);
  }

  private get agents(): readonly Id[] | undefined {
    return this.filter().Agent;
  }

  private openTasks(taskType: TaskListKind, date: Date, view: { isManager: boolean }): void {
    const data = { taskType, date, ...view, agents: this.agents, projects: this.filter().Property };
    void this.navigator.open(taskListLink, { data });
  }
}
