import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { type Observable, Subject } from 'rxjs';
import { SessionNumber } from '#core/account/session-number';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { TaskListKind } from '#core/constants/task-codes';
import { CommunicationService } from '#core/events/communication.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskCardAction } from '#core/models/task-card-action';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import { viewEmailLink } from '#domain/email/email-links';
import type { SourceCampaign } from '#domain/leads/lead-requests';
import { CHANGED_MEANWHILE } from '#shared/page/still-as-shown';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';
import * as forms from './task-forms';
import { isDatedTask, isNote } from './task-kinds';
import { TaskModals } from './task-modals';
import { TaskQuestions } from './task-questions';
import { TaskReader } from './task-reader';

/** The list that a task was taken from: one of the dashboard's two, or the lead's own. */
export type TaskScope = 'today' | 'overdue' | 'all';

/** A task that goes through the modals. */
interface TaskFlow {
  task: LeadTask;
  scope: TaskScope;
  lead?: forms.TaskLead;
  /** The user came from the task's detail, and returns to it. */
  fromDetail?: boolean;
}

/**
 * Runs every flow on a lead's tasks and notes. Pages learn of the changes by `followLeads`; the streams here emit their
 * kind.
 */
@Injectable({ providedIn: 'root' })
export class TaskHelperService {
  private readonly modals = inject(TaskModals);
  private readonly questions = inject(TaskQuestions);
  private readonly reader = inject(TaskReader);
  private readonly events = inject(CommunicationService);
  private readonly toasts = inject(ToastService);
  private readonly session = inject(SessionNumber);
  private readonly navigator = inject(PageNavigator);
  private readonly router = inject(Router);
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);

  private readonly refreshTaskList = new Subject<TaskListKind>();
  private readonly taskCreated = new Subject<void>();
  private readonly taskUpdated = new Subject<void>();
  /** The detail that the user left for an e-mail. */
  private openEmail?: { flow: TaskFlow; session: number };

  /** A list of the dashboard is out of date. */
  onRefreshTaskList(): Observable<TaskListKind> {
    return this.refreshTaskList.asObservable();
  }
  /** A task or note was created. */
  onTaskCreated(): Observable<void> {
    return this.taskCreated.asObservable();
  }
  /** A note, or a task of the lead's own list, was changed or deleted. */
  onTaskUpdated(): Observable<void> {
    return this.taskUpdated.asObservable();
  }
  setTaskCreated(): void {
    this.taskCreated.next();
  }
  setTaskUpdated(): void {
    this.taskUpdated.next();
  }

  /** Carries out what the user chose on a task's card. */
  updateTask(
    action: TaskCardAction,
    task: LeadTask,
    scope: TaskScope,
    lead?: forms.TaskLead,
  ): Promise<void> {
    const { item, source } = action.data.data;
    const flow = { task, scope, lead, fromDetail: source === 'detail' };
    switch (item) {
      case 'detail':
        return this.openTaskDetail(flow);
      case 'edit':
        return isNote(task) || isDatedTask(task) ? this.edit(flow) : Promise.resolve();
      case 'checked':
        return this.completeTask(flow);
      case 'unchecked':
        return this.reopenTask(flow);
      case 'delete':
        return this.questions.askToDelete(task, () => this.tellLists(flow));
    }
  }

  /** Opens the form for a new task. */
  async createTask(propertyId: Id | null | undefined, buyerId: Id): Promise<void> {
    const result = await this.modals.task({ data: forms.newTaskForm(propertyId, buyerId) });
    if (result?.closeType === 'submit') this.setTaskCreated();
  }

  /** Opens the form for a new note. */
  async createNote(lead: forms.TaskLead): Promise<void> {
    const data = forms.newNoteForm(lead);
    const result = await this.modals.note({ data, type: 'create', title: 'lbl_AddNewNotes' });
    if (result?.closeType === 'submit') this.setTaskCreated();
  }

  /** Reopens the task that the user left for an e-mail. It is dropped for another lead, or in a new session. */
  async opentaskDetailFromEmail(lead: forms.TaskLead): Promise<void> {
    if (!this.openEmail) return;
    const { flow, session } = this.openEmail;
    if (this.session.isCurrent(session) && sameId(flow.task.BuyerId, lead.Id))
      await this.openTaskDetail({ ...flow, lead });
    else this.openEmail = undefined;
  }

  /** Lists every remark on a lead. */
  async openAllRemarks(buyerId: Id): Promise<void> {
    await this.modals.remarks({ buyerId });
  }

  /** Lists the ways in which a lead came in. */
  async openLeadSources(data: readonly SourceCampaign[]): Promise<void> {
    await this.modals.sources({ data });
  }

  /** The defaults of the zero state for today's tasks; its title and text are in the reply. */
  getZeroStateDataForTodaysTasks(): ZeroStateData {
    return {
      titleIcon: 'owicon-list',
      actionType: ZeroStateActionType.LINK,
      actionText: this.translation.translate('lbl_ViewOpenLeads'),
      actionIcon: 'owicon-arrow-right',
    };
  }

  private async openTaskDetail(flow: TaskFlow): Promise<void> {
    this.openEmail = undefined;
    const result = await this.modals.detail({
      data: forms.detailRequestOf(flow.task, flow.lead),
      title: this.texts.taskTitle(flow.task.Type),
      deleteTask: (task, closeDetail) =>
        this.questions.askToDelete(task, () => {
          this.tellLists(flow);
          closeDetail();
        }),
    });
    const fromDetail = { ...flow, fromDetail: true };
    switch (result?.closeType) {
      case 'editDetail':
        return this.edit(fromDetail, result.showRemarks);
      case 'completeTask':
        return result.task.IsCompleted
          ? this.reopenTask(fromDetail)
          : this.completeTask(fromDetail);
      case 'setEmailCreateView':
        return this.rememberForEmail(flow);
      case 'openEmailView':
        this.rememberForEmail(flow);
        await this.navigator.open(viewEmailLink, { data: result.activity });
    }
  }

  /** Continues with the present task: the card or the detail may be an hour old. Nothing when it can't be read. */
  private async readAgain(flow: TaskFlow): Promise<TaskFlow | undefined> {
    const { task, lead } = flow;
    const now = await this.reader.read(forms.detailRequestOf(task, lead), () => this.refresh(flow));
    return now && { ...flow, task: forms.withCard(now, task, lead) };
  }

  /** Returns the function by which a form reads its task once more when it is saved: it may have been open for long. */
  private latest<Form>(
    flow: TaskFlow,
    formOf: (task: LeadTask, lead?: forms.TaskLead) => Form,
  ): () => Promise<Form> {
    const { task, lead } = flow;
    return async () => {
      const request = forms.detailRequestOf(task, lead);
      const now = await this.reader.fetch(request, () => this.refresh(flow));
      return formOf(forms.withCard(now, task, lead), lead);
    };
  }

  private async edit(shown: TaskFlow, showRemarks = false): Promise<void> {
    const flow = await this.readAgain(shown);
    if (!flow) return;
    await (isNote(flow.task) ? this.editNote(flow) : this.updateTaskData(flow, showRemarks));
  }

  private async editNote(flow: TaskFlow): Promise<void> {
    const form = forms.noteFormOf(flow.task, flow.lead);
    const data = flow.fromDetail ? form : { ...form, ActivityId: flow.task.Id };
    const latest = this.latest(flow, forms.noteFormOf);
    const result = await this.modals.note({
      data,
      latest: async () => ({ ...data, ...(await latest()) }),
      type: 'edit',
      title: 'lbl_EditNote',
    });
    if (result?.closeType === 'submit') this.tellLists({ ...flow, scope: 'all' });
    if (result) await this.returnToDetail(flow);
  }

  private async updateTaskData(flow: TaskFlow, showRemarks: boolean): Promise<void> {
    const data = forms.taskFormOf(flow.task, flow.lead);
    const latest = this.latest(flow, forms.taskFormOf);
    const result = await this.modals.task({ data, latest, showRemarks });
    if (result?.resType === 'err') this.refresh(flow);
    else if (result?.closeType === 'submit') this.tellLists(flow);
    if (result && result.resType !== 'err') await this.returnToDetail(flow);
  }

  private async completeTask(shown: TaskFlow): Promise<void> {
    const flow = await this.readAgain(shown);
    if (!flow) return;
    const { task, lead } = flow;
    if (task.IsCompleted) return this.showAsItIs(flow);
    const result = await this.modals.completion({
      body: forms.completionOf(task, lead),
      stored: forms.storedOutcomeOf(task, lead),
      latest: this.latest(flow, forms.storedOutcomeOf),
    });
    if (!result) return;
    if (result.closeType === 'close') return this.returnToDetail(flow);
    this.events.setRefreshLeadsOffered();
    this.tellLists(flow);
    if (result.addTask) return this.createTask(lead?.PropertyId ?? task.PropertyId, task.BuyerId);
    const { StageId, StatusId } = result.data.StageStatusDetails;
    return this.returnToDetail({ ...flow, lead: lead && { ...lead, StageId, StatusId } });
  }

  private async reopenTask(shown: TaskFlow): Promise<void> {
    const page = this.router.url;
    const read = async () => {
      const flow = await this.readAgain(shown);
      if (flow?.task.IsCompleted) return forms.reopeningOf(flow.task, flow.lead);
      if (flow) void this.showAsItIs(flow);
      return undefined;
    };
    return this.questions.askToReopen(read, () => {
      this.events.setRefreshLeadsOffered();
      this.tellLists(shown);
      if (page === this.router.url) void this.returnToDetail(shown);
    });
  }

  /** A colleague has already made the same change. */
  private showAsItIs(flow: TaskFlow): Promise<void> {
    void this.toasts.presentToast(CHANGED_MEANWHILE, ABOVE_FAB);
    this.refresh(flow);
    return this.returnToDetail(flow);
  }

  private async returnToDetail(flow: TaskFlow): Promise<void> {
    if (flow.fromDetail && flow.scope === 'all') await this.openTaskDetail(flow);
  }

  private rememberForEmail(flow: TaskFlow): void {
    this.openEmail = { flow, session: this.session.current };
  }

  /** The flow's task isn't as it was shown. */
  private refresh(flow: TaskFlow): void {
    this.events.setLeadsChanged([flow.task.BuyerId]);
    this.tellLists(flow);
  }

  /** Emits the kind of a change that its request has announced. */
  private tellLists({ scope }: TaskFlow): void {
    if (scope === 'all') this.setTaskUpdated();
    else this.refreshTaskList.next(scope === 'today' ? TaskListKind.ToDo : TaskListKind.Overdue);
  }
}
