import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { InfoMessageType } from '#core/constants/layout';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { NvTaskComponent } from '#domain/tasks/task-card/task.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { CallLogs } from '../state/call-logs';
import { LeadCommands } from '../state/lead-commands';
import { LeadTasks } from '../state/lead-tasks';
import { OpenLead } from '../state/open-lead';
import { GroupKey, hasKey } from '../state/task-groups';
import { CallLogsComponent } from './call-logs.component';

/** The lead's tasks and notes under their filter chips. */
@Component({
  selector: 'app-tasks-tab',
  imports: [
    CallLogsComponent,
    InfoMessageComponent,
    MoreCardsComponent,
    NvTaskComponent,
    NvZeroStateComponent,
    TranslatePipe,
  ],
  templateUrl: './tasks-tab.component.html',
  styleUrl: './tasks-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksTabComponent {
  protected readonly tasks = inject(LeadTasks);
  protected readonly callLogs = inject(CallLogs);
  protected readonly commands = inject(LeadCommands);
  protected readonly globals = inject(GlobalService);
  private readonly open = inject(OpenLead);
  private readonly translation = inject(TranslationService);

  protected readonly isFiltered = computed(() => this.tasks.chips().length > 0);
  /** Empty groups are left out, but for the one of things to do. */
  protected readonly groups = computed(() =>
    this.tasks.groups.shown().filter((group) => group.Tasks.length || hasKey(group, GroupKey.TODO)),
  );

  protected readonly tip = computed<InfoMessageData | undefined>(() => {
    const message = this.open.lead()?.BlockedLeadMessage;
    const tip = { type: InfoMessageType.INFO, titleIcon: 'owicon-tips', title: 'Tips' };
    return message ? { ...tip, message, marginZero: true } : undefined;
  });

  protected readonly noTasks = computed(() => {
    const own = this.tasks.emptyMessage();
    return this.offerTask(
      own?.Body ?? this.translation.translate('txt_AddTaskReminded'),
      own?.Title ?? this.translation.translate('lbl_NoTasksAdded'),
    );
  });
  protected readonly nothingToDo = computed(() =>
    this.offerTask(this.translation.translate('txt_NoOutstandingTasks')),
  );
  protected readonly noMatch: ZeroStateData = {
    titleIcon: 'owicon-warning-o',
    body: this.translation.translate('txt_NoTaskFilter'),
    actionType: ZeroStateActionType.BUTTON,
    actionText: this.translation.translate('lbl_ClearAllFilters'),
    actionIcon: 'noicon',
  };

  private offerTask(body: string, title = ''): ZeroStateData {
    return {
      titleIcon: 'owicon-warning-o',
      title,
      body,
      actionType: this.commands.mayEdit() ? ZeroStateActionType.BUTTON : 0,
      actionText: this.translation.translate('lbl_AddNewTasks'),
    };
  }
}
