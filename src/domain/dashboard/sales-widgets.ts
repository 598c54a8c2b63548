import { computed, inject, signal } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import type { UserRole } from '#core/constants/user-codes';
import type { CustomMessage } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';
import type { DashboardFilter, SalesGroupId } from './dashboard-query';
import { DashboardService } from './dashboard.service';
import { salesChart } from './figures/sales-chart';
import { salesSummary } from './figures/summaries';
import { worded } from './figures/verdicts';
import { WIDGET_DELAY, WidgetState } from './widget-state';

/** The zero state where nothing was sold, with a link that has this text. */
export function noSalesZeroState(actionText: string): ZeroStateData {
  return {
    titleIcon: 'owicon-graph-o',
    title: 'Your team have no sales recorded yet',
    body: 'Start selling now.',
    actionType: ZeroStateActionType.LINK,
    actionText,
  };
}

/** The summary and the chart of a sales dashboard, with the measure of its toggle. Create it in an injection context. */
export class SalesWidgets {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);
  private readonly isValueHidden = signal(false);
  /** Summary and chart share one text: the last that came with an empty chart. */
  private readonly chartMessage = signal<CustomMessage | undefined>(undefined);
  private readonly salesZeroStateData = computed(() =>
    worded(noSalesZeroState(this.translation.translate(this.actionKey)), this.chartMessage()),
  );

  /** The measure of the chart and of the page's rankings; whoever sets it must reload them. */
  readonly salesGroupId = signal<SalesGroupId>('1');
  /** The last summary said that the user may not choose the measure. */
  readonly hideSalesValue = this.isValueHidden.asReadonly();

  readonly salesSummaryObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () => this.dashboard.getSalesSummary({ Filter: this.filter() }, this.role?.()),
    read: salesSummary,
    onLoaded: ({ hideSalesValue }) => this.isValueHidden.set(hideSalesValue),
  });
  readonly salesChartObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getSalesRevenue(
        { Filter: this.filter(), GroupId: this.salesGroupId() },
        this.role?.(),
      ),
    read: (reply) => salesChart(reply, this.filter().Period),
    onLoaded: ({ message }) => this.chartMessage.update((last) => message ?? last),
  });
  readonly widgets = [this.salesSummaryObj, this.salesChartObj];

  /** What the summary shows under its figures when nothing was sold. */
  readonly summaryZeroState = computed(() => {
    const { zeroState, message } = this.salesSummaryObj.data() ?? {};
    if (!zeroState) return undefined;
    return worded({ ...this.salesZeroStateData(), titleIcon: undefined }, message);
  });
  /** What replaces the chart when nothing was sold. */
  readonly chartZeroState = computed(() => {
    const figures = this.salesChartObj.data();
    return figures && !figures.chart ? this.salesZeroStateData() : undefined;
  });

  /**
   * @param filter the `Filter` of both requests, with its period
   * @param actionKey the translation key of the zero states' link
   * @param role the role in which both are sent, if not in the user's own
   */
  constructor(
    private readonly filter: () => DashboardFilter,
    private readonly actionKey: string,
    private readonly role?: () => UserRole | undefined,
  ) {}
}
