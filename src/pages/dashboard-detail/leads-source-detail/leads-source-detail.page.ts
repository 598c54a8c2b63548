import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { answered } from '#core/functions/reply-codes';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { PeriodChoice } from '#domain/dashboard-ui/detail/period-choice';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { leadSourceLink } from '#domain/dashboard/dashboard-links';
import type { DashboardQuery, PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { isZeroState } from '#domain/dashboard/figures/verdicts';
import type { SourceGroup } from '#domain/dashboard/lead-figures';
import { WIDGET_DELAY, WidgetState } from '#domain/dashboard/widget-state';
import { FilterModel } from '#domain/leads/filter-model';
import { followLeads } from '#domain/leads/follow-leads';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvChartComponent } from '#shared/ui/chart/chart.component';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { NvRadioTabComponent, type RadioTabItem } from '#shared/ui/radio-tab/radio-tab.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { answeredChart, shownOf, sourceChart, sourceList } from './source-figures';

/** Where the leads behind one figure of a project's summary came from, and when. */
@Component({
  selector: 'app-leads-source-detail',
  imports: [
    PAGE_FRAME,
    NvChartComponent,
    NvPeriodComponent,
    NvRadioTabComponent,
    NvTeamProgressComponent,
    NvZeroStateComponent,
    PlaceholderComponent,
  ],
  templateUrl: './leads-source-detail.page.html',
  styleUrl: './leads-source-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadsSourceDetailPage {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly state = givenState(leadSourceLink);
  protected readonly period = new PeriodChoice(this.state.period);
  protected readonly tabData: readonly RadioTabItem<SourceGroup>[] = [
    { key: 'All', value: this.translation.translate('lbl_AllLeads'), selected: true },
    { key: 'Online', value: this.translation.translate('lbl_OnlineLeads') },
    { key: 'Offline', value: this.translation.translate('lbl_OfflineLeads') },
  ];
  /** Each reply contains all three, so a tab needs no request. */
  protected readonly selectedTab = signal<SourceGroup>('All');

  protected readonly leadSourceObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () => this.dashboard.getSummarySources(this.getPayload()),
    read: answered,
  });
  protected readonly leadChartObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () => this.dashboard.getSummarySourcesChart(this.getPayload()),
    read: answeredChart,
  });

  protected readonly sources = shownOf(this.leadSourceObj.data, this.selectedTab, sourceList);
  protected readonly barChartData = shownOf(this.leadChartObj.data, this.selectedTab, sourceChart);
  protected readonly leadChartZeroStateData = computed(() => {
    const reply = this.leadChartObj.data();
    if (!reply || !isZeroState(reply)) return undefined;
    return { titleIcon: 'owicon-graph-o', title: reply.CustomMessage?.Title };
  });

  constructor() {
    addBreadcrumb(this.state.section.Desc);
    this.loadData();
    followLeads(() => {
      this.leadSourceObj.refresh();
      this.leadChartObj.refresh();
    });
  }

  protected onPeriodChanged(period: PeriodOption): void {
    this.period.selectedPeriod.set(period);
    this.loadData();
  }

  private loadData(): void {
    this.leadSourceObj.run();
    this.leadChartObj.run();
  }

  private getPayload(): DashboardQuery {
    const { property, agent } = this.state;
    const chosen = { Property: [property.Id], Agent: agent };
    const Filter = {
      ...new FilterModel().withSelected(chosen).getSelectedFilter(),
      Period: this.period.selectedPeriod()?.Value,
    };
    return { Filter, Section: this.state.section.Section };
  }
}
