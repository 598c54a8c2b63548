import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { TaskType } from '#core/constants/task-codes';
import { ToastService } from '#core/feedback/toast.service';
import { RefusedError, refusalText } from '#core/functions/reply-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskDetailRequest } from '#core/models/task-form';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { type ContactKind, contactLead } from '#domain/leads/actions/contact-lead';
import { LeadService } from '#domain/leads/lead.service';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { dueIconOf, DueLabelComponent } from '../due-label.component';
import { StageMoveComponent } from '../stage-move.component';
import { hasType, isPipelineUpdate, isTask } from '../task-kinds';
import { taskIn } from '../task-reader';
import { TaskTickComponent } from '../task-tick.component';
import { TaskActivitiesComponent } from './task-activities.component';

/** What the user wants next; `task` is the entry as the detail loaded it. */
export type TaskDetailResult =
  | { closeType: 'close' | 'setEmailCreateView' }
  | { closeType: 'editDetail'; task: LeadTask; showRemarks: boolean }
  | { closeType: 'completeTask'; task: LeadTask }
  | { closeType: 'openEmailView'; activity: LeadTask };

/** The `taskAction` of what was logged against the task. */
const OF_ACTIVITY = 1;

const contactButtons: readonly { kind: ContactKind; label: string }[] = [
  { kind: TaskType.Phone, label: 'txt_Callnow' },
  { kind: TaskType.Email, label: 'txt_Emailnow' },
  { kind: TaskType.WhatsApp, label: 'txt_Whatsapp' },
];

/** One entry of a lead with its activities. It starts calls and messages itself, and closes for everything else. */
@Component({
  selector: 'app-nv-task-detail',
  imports: [
    PAGE_FRAME,
    DebounceClickDirective,
    DueLabelComponent,
    NvEllipsisMenuComponent,
    NvZeroStateComponent,
    StageMoveComponent,
    TaskActivitiesComponent,
    TaskTickComponent,
  ],
  templateUrl: './task-detail.component.html',
  styleUrl: './task-detail.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTaskDetailComponent implements OnInit {
  private readonly leads = inject(LeadService);
  private readonly rights = inject(Rights);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  protected readonly globals = inject(GlobalService);

  readonly data = input.required<TaskDetailRequest>();
  readonly title = input('');
  /** Asks and deletes; the detail stays open until `onDeleted` is called. */
  readonly deleteTask = input.required<(task: LeadTask, onDeleted: () => void) => unknown>();
  readonly closeModal = modalCloser<TaskDetailResult>();

  protected readonly ellipsisItems = [{ value: 1, text: this.translation.translate('lbl_Delete') }];
  protected readonly failure = {
    titleIcon: 'owicon-warning-o',
    body: this.translation.translate('txt_ErrorTaskDetail'),
  };
  protected readonly detail = load(() => this.getTaskDetail(), {
    loader: true,
    onError: (error) => this.tellRefusal(error),
  });
  protected readonly contact = contactLead({ onCallPlaced: () => this.detail.run() });

  /** Nothing until the entry is loaded: an edit without it would wipe the task. */
  protected readonly view = computed(() => {
    const detail = this.detail.value();
    if (!detail) return undefined;
    const { task } = detail;
    return {
      ...detail,
      isTask: isTask(task),
      isMove: isPipelineUpdate(task),
      isCall: hasType(task, TaskType.Phone),
      mayEdit: this.rights.mayEditLeads() && !isPipelineUpdate(task),
      showsDue: !task.DueLabel || !!dueIconOf(task),
      schedule:
        task.TaskDate && [task.TaskDate, task.TaskScheduledTime].filter(Boolean).join(' • '),
      button: contactButtons.find(({ kind }) => hasType(task, kind)),
    };
  });

  constructor() {
    setUpModal(() => this.close());
  }

  ngOnInit(): void {
    void this.detail.run();
  }

  /** Contacts the lead, logged as an activity of the task. */
  protected openAction(kind: ContactKind, { Id, Mobile, Email }: LeadTask): Promise<void> {
    const { BuyerId, PropertyId } = this.data();
    if (kind === TaskType.Email) this.closeModal({ closeType: 'setEmailCreateView' });
    return this.contact.start(kind, { BuyerId, PropertyId, Mobile, Email }, Id);
  }

  protected remove(task: LeadTask): void {
    this.deleteTask()(task, () => this.close());
  }

  protected close(): void {
    this.closeModal({ closeType: 'close' });
  }

  private async getTaskDetail(): Promise<{ task: LeadTask; activities: LeadTask[] }> {
    const reply = await this.leads.taskDetail(this.data());
    const activities = reply.Tasks?.filter(({ taskAction }) => taskAction === OF_ACTIVITY) ?? [];
    return { task: taskIn(reply), activities };
  }

  private tellRefusal(error: unknown): void {
    if (error instanceof RefusedError)
      void this.toasts.presentToast(refusalText(error) ?? this.failure.body);
  }
}
