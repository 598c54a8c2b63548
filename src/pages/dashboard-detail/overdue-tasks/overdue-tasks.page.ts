import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { TaskListKind } from '#core/constants/task-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskCardAction } from '#core/models/task-card-action';
import { taskListLink } from '#core/navigation/links';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { DrillDowns } from '#domain/dashboard-ui/drill-downs';
import { NvOverdueRowComponent } from '#domain/dashboard-ui/overdue-row/overdue-row.component';
import { NvOverdueTaskComponent } from '#domain/dashboard-ui/overdue-task/overdue-task.component';
import { followLeads } from '#domain/leads/follow-leads';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageState } from '#shared/page/page-state';
import { NvFilterButtonComponent } from '#shared/ui/filter-button/filter-button.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ListedTasks } from './listed-tasks';

/** All overdue tasks, or all of one day. A manager's view counts the overdue ones by agent. */
@Component({
  selector: 'app-overdue-tasks',
  imports: [
    PAGE_FRAME,
    MoreCardsComponent,
    NvFilterButtonComponent,
    NvOverdueRowComponent,
    NvOverdueTaskComponent,
    NvZeroStateComponent,
    ReloadOfferComponent,
    ScrollTopComponent,
  ],
  templateUrl: './overdue-tasks.page.html',
  styleUrl: './overdue-tasks.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverdueTasksPage {
  protected readonly list = new ListedTasks();
  protected readonly filter = this.list.filter;
  protected readonly drillDowns = new DrillDowns();
  /** The tasks come all at once, and those of a large team are thousands. */
  protected readonly tasks = new CardPager(() => this.list.shown().tasks ?? [], {
    keepsPages: true,
  });
  /** A tapped notice may ask the open page for other tasks. */
  private readonly state = pageState(taskListLink, ({ data }) => this.list.open(data));
  protected readonly taskType = computed(() => this.state()?.data.taskType ?? TaskListKind.Overdue);

  constructor() {
    addBreadcrumb('lbl_AllTasks');
    followLeads(() => this.list.refresh());
    onNewDay((today, lastDay) => this.list.beginDay(today, lastDay));
    const state = this.state();
    if (state) this.list.open(state.data);
  }

  protected updateTask(action: TaskCardAction, task: LeadTask): void {
    const scope = this.taskType() === TaskListKind.Overdue ? 'overdue' : 'today';
    this.drillDowns.updateTask(action, task, scope);
  }

  protected async gotoFilterCategory(): Promise<void> {
    if (await this.filter.choose()) this.list.run();
  }
}
