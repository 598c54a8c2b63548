import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { TaskType } from '#core/constants/task-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { TaskActivity } from '#core/models/lead-task';
import { LeadService } from '#domain/leads/lead.service';
import { send } from '#shared/page/send';
import { LeadTasks, type TaskPage } from './lead-tasks';
import { OpenLead } from './open-lead';
import { GroupKey, hasKey } from './task-groups';

/** The choice that creates a completed call task instead of linking an open one. */
export const NEW_TASK = 'new';

/** The lead's recorded calls that belong to no task yet, and the linking of each to one. */
@Injectable()
export class CallLogs {
  private readonly open = inject(OpenLead);
  private readonly tasks = inject(LeadTasks);
  private readonly leads = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly toasts = inject(ToastService);
  private readonly alerts = inject(NotificationService);
  private readonly choices = signal<Readonly<Record<Id, Id>>>({});

  /** They are loaded with the tasks. Later and filtered pages may omit them, which doesn't mean that there are none. */
  private readonly unlinked = linkedSignal<TaskPage | undefined, readonly TaskActivity[]>({
    source: this.tasks.groups.lastPage,
    computation: (page, previous) => {
      const calls = page?.reply.UnlinkedActions ?? [];
      return calls.length || page?.isOverview ? calls : (previous?.value ?? []);
    },
  });

  readonly calls = this.unlinked.asReadonly();
  /** The open call tasks to which a call can be linked. */
  readonly candidates = computed(() => {
    const todo = this.tasks.groups.shown().find((group) => hasKey(group, GroupKey.TODO));
    return todo?.Tasks.filter(({ Type }) => sameId(Type, TaskType.Phone)) ?? [];
  });

  /** Links a call to a task, or to a new one. */
  readonly link = send((call: TaskActivity, taskId: Id) => this.request(call, taskId), {
    announce: () => this.events.setLeadsChanged([this.open.id]),
    onAccepted: (_, call) => this.afterLinking(call),
    onRefused: (reply) => {
      // A colleague may have linked the call.
      this.tasks.reload();
      return this.alerts.showError(reply?.Message || reply?.Error?.Message);
    },
  });

  /** The user's choice for a call, as long as it is still available. */
  choiceOf(call: TaskActivity): Id | undefined {
    const choice = this.choices()[call.Id];
    const isOffered = choice === NEW_TASK || this.candidates().some(({ Id }) => Id === choice);
    return isOffered ? choice : undefined;
  }

  choose(call: TaskActivity, taskId: Id): void {
    this.choices.update((choices) => ({ ...choices, [call.Id]: taskId }));
  }

  /** Drops the calls and the choices for them, until they are loaded again with the tasks. */
  reset(): void {
    this.unlinked.set([]);
    this.choices.set({});
  }

  private request({ Id }: TaskActivity, taskId: Id) {
    if (taskId !== NEW_TASK) return this.leads.linkBuyerActivity(Id, taskId);
    const project = this.open.lead()?.PropertyId;
    return this.leads.addDefaultTask(this.open.id, project, TaskType.Phone, '', Id, true);
  }

  private afterLinking(call: TaskActivity): void {
    void this.toasts.presentToast('Call task updated');
    this.unlinked.update((calls) => calls.filter(({ Id }) => Id !== call.Id));
  }
}
