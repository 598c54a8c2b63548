import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { SortOption } from '#core/models/filter';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { PeriodChoice } from '#domain/dashboard-ui/detail/period-choice';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { SortChoice } from '#domain/dashboard-ui/detail/sort-choice';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { leadStatsLink } from '#domain/dashboard/dashboard-links';
import type { PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { hasTrend } from '#domain/dashboard/figures/periods';
import { FilterModel } from '#domain/leads/filter-model';
import { followLeads } from '#domain/leads/follow-leads';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { type StatisticContent, statisticOf } from './statistics';
import { NvTeamSummaryDetailComponent } from './team-summary-detail/team-summary-detail.component';

/** One statistic of the work on leads, for every agent of the team. */
@Component({
  selector: 'app-leads-dashboard-detail',
  imports: [
    PAGE_FRAME,
    NvPeriodComponent,
    NvTeamProgressComponent,
    NvTeamSummaryDetailComponent,
    NvZeroStateComponent,
    ReloadOfferComponent,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './leads-dashboard-detail.page.html',
  styleUrl: '../../../domain/dashboard-ui/detail/detail-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadsDashboardDetailPage {
  private readonly dashboard = inject(DashboardService);

  protected readonly state = givenState(leadStatsLink);
  protected readonly statistic = statisticOf(this.state.type);
  protected readonly sort = new SortChoice(this.statistic.sortKey ?? '');
  protected readonly period = new PeriodChoice(this.state.period);
  protected readonly showTrend = computed(() => hasTrend(this.period.selectedPeriod()));
  protected readonly content = load(() => this.loadContent(), { loader: !this.statistic.isMadeUp });
  /** Rows stay during the next load and after its failure; a message that there are none doesn't. */
  protected readonly shown = computed((): StatisticContent => {
    const { rows, team, ...words } = this.content.value() ?? {};
    return { rows, team, ...(this.content.status() === 'resolved' && words) };
  });

  constructor() {
    addBreadcrumb();
    void this.content.run();
    followLeads(() => this.content.refresh());
  }

  protected onSortChanged(option: SortOption): void {
    this.sort.selectedSort.set(option);
    void this.content.run();
  }

  protected onPeriodChanged(period: PeriodOption): void {
    this.period.selectedPeriod.set(period);
    void this.content.run();
  }

  private async loadContent(): Promise<StatisticContent> {
    await this.sort.ready;
    const { property } = this.state;
    const Filter = {
      ...new FilterModel().getSelectedFilter(),
      Property: property ? [property.Id] : [],
      Period: this.period.selectedPeriod()?.Value,
    };
    return this.statistic.content(this.dashboard, { Filter, Sort: this.sort.selectedSort() });
  }
}
