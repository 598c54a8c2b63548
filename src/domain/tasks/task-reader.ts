import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { RefusedError, refusalText } from '#core/functions/reply-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskDetailRequest } from '#core/models/task-form';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import type { TasksReply } from '#domain/leads/task-requests';
import { load } from '#shared/page/load';

/** The `taskAction` values of a task itself, as against those of what was logged against it. */
const OF_TASK = [0, 2];

/** The task in a reply of "TaskDetails". Throws when there is none, such as for a deleted one. */
export function taskIn({ Tasks, Error }: TasksReply): LeadTask {
  const task = Tasks?.find(({ taskAction }) => OF_TASK.some((code) => code === taskAction));
  if (!task) throw new RefusedError({ Error });
  return task;
}

/** Reads a task before it is changed, and tells the user when it can't be read. */
@Injectable({ providedIn: 'root' })
export class TaskReader {
  private readonly leads = inject(LeadService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly router = inject(Router);

  private readonly task = load(
    (request: TaskDetailRequest, onGone: () => void) => this.fetch(request, onGone),
    { loader: true, onError: (error) => this.tell(error) },
  );

  /** For a form that is being saved. Throws when the task can't be read; if there is no such task, it first calls `onGone`. */
  async fetch(request: TaskDetailRequest, onGone: () => void): Promise<LeadTask> {
    const reply = await this.leads.taskDetail(request);
    try {
      return taskIn(reply);
    } catch (error) {
      onGone();
      throw error;
    }
  }

  /** Nothing when the task can't be read, and when the user has left the page or chosen another task by then. */
  async read(request: TaskDetailRequest, onGone: () => void): Promise<LeadTask | undefined> {
    const page = this.router.url;
    const isRead = await this.task.run(request, onGone);
    return isRead && page === this.router.url ? this.task.value() : undefined;
  }

  private tell(error: unknown): void {
    if (!(error instanceof RefusedError)) return void this.alerts.showGenericError();
    const text = refusalText(error) ?? this.translation.translate('txt_ErrorTaskDetail');
    void this.toasts.presentToast(text, ABOVE_FAB);
  }
}
