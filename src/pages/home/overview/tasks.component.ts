import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TaskListKind } from '#core/constants/task-codes';
import { withCount } from '#core/functions/texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvCalendarButtonComponent } from '#domain/dashboard-ui/calendar-button/calendar-button.component';
import { NvOverdueTaskComponent } from '#domain/dashboard-ui/overdue-task/overdue-task.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { HomeLinks } from '../home-links';
import { HomeScope } from '../home-scope';
import { SectionComponent } from '../section/section.component';
import { OverviewWidgets, WIDE_TASK_ROWS } from './overview-widgets';

/** A sales representative's overdue tasks, and everybody's tasks of a day. */
@Component({
  selector: 'app-home-tasks',
  imports: [
    NvCalendarButtonComponent,
    NvOverdueTaskComponent,
    NvZeroStateComponent,
    PlaceholderComponent,
    SectionComponent,
    TranslatePipe,
  ],
  templateUrl: './tasks.component.html',
  styleUrls: ['./halves.scss', './tasks.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksComponent {
  private readonly scope = inject(HomeScope);

  protected readonly widgets = inject(OverviewWidgets);
  protected readonly links = inject(HomeLinks);
  protected readonly TaskListKind = TaskListKind;
  protected readonly withCount = withCount;
  protected readonly showAgentName = this.scope.filter.showAgentName;
  protected readonly today = this.widgets.todayTasksObj.data;
  protected readonly overdue = this.widgets.overdueTasksSPObj.data;
  protected readonly showsOverdue = computed(
    () => !this.scope.isManager() && this.widgets.overdueTasksSPObj.isShown(),
  );

  /** Whether there are more tasks than this layout shows. */
  protected hasMore(count = 0): boolean {
    return count > this.scope.rows(WIDE_TASK_ROWS);
  }
}
