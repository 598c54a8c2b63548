import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { TaskListKind } from '#core/constants/task-codes';
import { isSameDay } from '#core/functions/dates';
import { answered } from '#core/functions/reply-codes';
import type { FilterProject } from '#core/models/filter-lists';
import { TranslationService } from '#core/translation/translation.service';
import { noTasksZeroState } from '#domain/dashboard-ui/no-tasks';
import type { DashboardFilter, DashboardQuery } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { inventory } from '#domain/dashboard/figures/inventory';
import { funnel, pipeline, unassignedLeads } from '#domain/dashboard/figures/lead-counts';
import { overdueAgents, type TaskList, taskList } from '#domain/dashboard/figures/task-lists';
import { WIDGET_DELAY, WidgetState } from '#domain/dashboard/widget-state';
import { load } from '#shared/page/load';
import { HomeScope } from '../home-scope';
import type { HomeTab } from '../home-tab';

/** How many rows the lists of a manager, and the lists of tasks, show on a wide screen. */
export const WIDE_TEAM_ROWS = 5;
export const WIDE_TASK_ROWS = 4;

const INVENTORY_CARDS = 3;
/**
 * Milliseconds that the inventory waits for the other requests: it is last on the page, and takes the service longest.
 */
const INVENTORY_DELAY = 1000;

/** The widgets of the Overview tab. */
@Injectable()
export class OverviewWidgets implements HomeTab {
  private readonly dashboard = inject(DashboardService);
  private readonly scope = inject(HomeScope);
  private readonly noTasks = noTasksZeroState();
  private readonly translate = inject(TranslationService).translate;
  /** A new day replaces the last one, but not a day that the user has chosen. */
  private readonly day = linkedSignal<Date, Date>({
    source: this.scope.today,
    computation: (today, before) =>
      before && !isSameDay(before.value, before.source) ? before.value : today,
  });
  /** The service's last message about a list without tasks. */
  private readonly noTasksTold = signal<TaskList['zeroState']>(undefined);
  /** Resolves when the lists above the pipeline have loaded. */
  private lists?: Promise<unknown>;
  private readonly access = load(() => this.dashboard.getUnassignedAccess(), {
    onLoaded: (hasAccess) => hasAccess && this.unassignedLeadsObj.load(),
  });

  /** The day whose tasks are shown. */
  readonly date = this.day.asReadonly();
  /** The service's name for the day's list; until it is known, the app's own. */
  readonly todayTasksTitle = computed(() => {
    const isToday = isSameDay(this.day(), this.scope.today());
    const ownTitle = this.translate(isToday ? 'lbl_TodayTasks' : 'lbl_Tasks');
    return this.todayTasksObj.data()?.title || ownTitle;
  });
  readonly todaysTasksZeroStateData = computed(() => this.noTasks(this.noTasksTold()));
  readonly unassignedLeadsAccess = computed(() => !!this.access.value());
  readonly showMoreInvCharts = computed(
    () => (this.inventoryObj.data()?.count ?? 0) > INVENTORY_CARDS,
  );

  readonly unassignedLeadsObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getUnassignedLeads(
        this.query({ PageSize: this.scope.rows(WIDE_TEAM_ROWS) }),
        this.scope.role(),
      ),
    read: unassignedLeads,
    isEmpty: ({ rows }) => !rows.length,
  });
  readonly overdueTasksObj = new WidgetState({
    request: () =>
      this.dashboard.getAgentTaskCount(
        this.firstPage(TaskListKind.Overdue, WIDE_TEAM_ROWS),
        this.scope.role(),
      ),
    read: overdueAgents,
    isEmpty: ({ rows }) => !rows.length,
  });
  readonly overdueTasksSPObj = this.taskWidget(TaskListKind.Overdue);
  readonly todayTasksObj = this.taskWidget(TaskListKind.ToDo, this.day);
  readonly pipelineObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getLeadsPipeline(this.query(this.scope.project()), this.scope.role()),
    read: pipeline,
  });
  readonly funnelObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getFunnelData(this.query(this.scope.project()), this.scope.role()),
    read: funnel,
  });
  readonly inventoryObj = new WidgetState({
    wait: INVENTORY_DELAY,
    request: () =>
      this.dashboard.getInventoryStatus(this.query({ Limit: INVENTORY_CARDS }), this.scope.role()),
    // Here a reply without charts isn't a failure: there is a text for it.
    read: (reply) => {
      const charts = answered(reply).ListInventoryStatusCharts ?? [];
      return inventory({ ...reply, ListInventoryStatusCharts: charts });
    },
  });

  readonly unitWidgets = [this.inventoryObj];

  get leadWidgets() {
    const projectWidgets = [this.pipelineObj, this.funnelObj];
    return [this.unassignedLeadsObj, this.overdueWidget, this.todayTasksObj, ...projectWidgets];
  }

  load(): void {
    this.pipelineObj.clear();
    this.funnelObj.clear();
    this.inventoryObj.run();
    this.loadLists();
  }

  refresh(): void {
    this.loadLists();
    if (this.scope.pagerSelectedProject()) this.loadProject();
    if (this.inventoryObj.error()) this.inventoryObj.run();
  }

  onDateChanged(date: Date): void {
    this.day.set(date);
    this.scope.whenRead(() => this.todayTasksObj.run());
  }

  onProjectChanged(project: FilterProject): void {
    this.scope.pagerSelectedProject.set(project);
    this.scope.whenRead(() => this.loadProject());
  }

  private loadLists(): void {
    this.unassignedLeadsObj.clear();
    const unassignedLeads = this.access.run();
    const overdueTasks = this.scope.isManager()
      ? this.overdueTasksObj.load(unassignedLeads)
      : this.overdueTasksSPObj.load();
    this.lists = this.todayTasksObj.load(overdueTasks);
  }

  private get overdueWidget(): Pick<typeof this.overdueTasksObj, 'refresh'> {
    return this.scope.isManager() ? this.overdueTasksObj : this.overdueTasksSPObj;
  }

  private loadProject(): void {
    void this.pipelineObj.load(this.lists);
    void this.funnelObj.load(this.lists);
  }

  /** The reply of either kind that says "no tasks" provides the text of the day's zero state. */
  private taskWidget(kind: TaskListKind, day?: () => Date) {
    return new WidgetState({
      request: () =>
        this.dashboard.getAllTasks(
          this.firstPage(kind, WIDE_TASK_ROWS, day?.()),
          this.scope.role(),
        ),
      read: (reply) => taskList(reply, kind),
      isEmpty: ({ count }) => !count,
      onLoaded: ({ zeroState }) => zeroState?.message && this.noTasksTold.set(zeroState),
    });
  }

  private firstPage(Completed: TaskListKind, wideRows: number, Schedule?: Date): DashboardQuery {
    return this.query({ Completed, Schedule, PageIndex: 1, PageSize: this.scope.rows(wideRows) });
  }

  private query(fields: DashboardFilter): DashboardQuery {
    return { Filter: this.scope.filterWith(fields) };
  }
}
