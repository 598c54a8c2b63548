import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonFooter } from '@ionic/angular/ion-footer';
import { InfoMessageType } from '#core/constants/layout';
import { ResponseCode } from '#core/constants/response-code';
import { TaskType } from '#core/constants/task-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import { sameData } from '#core/functions/same-data';
import type { LeadTask } from '#core/models/lead-task';
import type { ServiceResponse } from '#core/models/service-response';
import type { TaskForm } from '#core/models/task-form';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { KeepFocusInViewDirective } from '#shared/directives/keep-focus-in-view.directive';
import { setUpFormModal } from '#shared/fields/form-modal';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { EditedRecord } from '#shared/page/edited-record';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { send } from '#shared/page/send';
import {
  type DateChange,
  NvDatetimeComponent,
} from '#shared/pickers/date-time/date-time.component';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';
import { modalCloser } from '#shared/util/modal-content';
import { remarkChoice, RemarkFieldComponent } from '../remarks/remark-field.component';
import { taskPartsOf } from '../task-forms';
import { dateLimits } from '../task-times';
import { TaskDraft } from './task-draft';
import { taskPartInWords } from './task-part-in-words';

/** How the task form was left. */
export interface TaskFormResult {
  closeType: 'submit' | 'close';
  /** "err": the service refused an edit for good, so the list may be out of date. */
  resType?: 'pass' | 'err';
}

const typeIcons: Partial<Record<number, string>> = {
  [TaskType.Email]: 'owicon-mail-o',
  [TaskType.Appointment]: 'owicon-calendar',
  [TaskType.WhatsApp]: 'owicon-whatsapp',
  [TaskType.Phone]: 'owicon-phone-o',
};

/** Creates or edits a dated task, and saves it. */
@Component({
  selector: 'app-nv-task-generate',
  imports: [
    PAGE_FRAME,
    InfoMessageComponent,
    IonCheckbox,
    IonFooter,
    KeepFocusInViewDirective,
    NvDatetimeComponent,
    RemarkFieldComponent,
    TextFieldComponent,
  ],
  templateUrl: './task-generate.component.html',
  styleUrls: ['../form-modal.scss', './task-generate.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTaskGenerateComponent implements OnInit {
  private readonly leads = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly globals = inject(GlobalService);

  /** The task to start from. */
  readonly data = input.required<TaskForm>();
  /** Fetches the form of the edited task as it is now. */
  readonly latest = input<() => Promise<TaskForm>>();
  /** Shows the choice of a remark from the start. */
  readonly showRemarks = input(false);
  readonly closeModal = modalCloser<TaskFormResult>();

  protected readonly typeIcons = typeIcons;
  protected readonly taskTypes = this.globals.TaskTypeList.filter(({ Active }) => Active);
  protected readonly limits = dateLimits();
  private readonly remark = remarkChoice('first');
  /** Created once the inputs are set. */
  protected draft!: TaskDraft;

  protected readonly edit = computed(() => !!this.latest());
  protected readonly remarkWanted = signal(false);
  protected readonly showsRemark = computed(
    () => this.showRemarks() || this.remarkWanted() || !!this.remark.chosen(),
  );
  private readonly checked = signal(false);
  /** Which fields aren't marked: all, until a save has found one empty. */
  protected readonly valid = computed(() => {
    const { day, start, end, filled } = this.draft;
    if (this.checked()) return filled();
    return { title: true, day: !day.isRefused(), start: !start.isRefused(), end: !end.isRefused() };
  });

  protected readonly suggestions = load(
    async () => (await this.leads.suggestedTask({ BuyerId: this.data().BuyerId })).Tasks,
    { loader: true },
  );
  private readonly sameDay = load(() =>
    this.leads.existingTasks({ Type: this.draft.type(), Date: this.draft.day.text() }),
  );
  /** The service's message about the tasks of this type on the chosen day. */
  protected readonly sameDayWarning = computed(() => {
    const reply = this.sameDay.value();
    if (!hasCode(reply, ResponseCode.PASS) || !reply.CustomMessage?.Body) return undefined;
    if (this.sameDay.failed() || !this.draft.day.text()) return undefined;
    const { Title: title, Body: message } = reply.CustomMessage;
    const look = { type: InfoMessageType.WARNING, titleIcon: 'owicon-warning', marginZero: true };
    return { ...look, title, message };
  });

  private readonly edited = new EditedRecord(taskPartInWords());
  private readonly readAgain = readBeforeSaving();
  private readonly sendForm = send((form: TaskForm) => this.post(form), {
    announce: ({ BuyerId }) => this.events.setLeadsChanged([BuyerId]),
    creates: () => !this.edit(),
    onReply: (reply) => this.judge(reply),
  });
  /** @param Duplicate The user has accepted the warning about too many tasks. */
  private readonly save = oneAtATime(async (Duplicate: boolean) => {
    const form = await this.formToSave({ ...this.draft.form(), Duplicate });
    if (form) await this.sendForm(form);
  });

  protected readonly close = setUpFormModal(
    () => this.closeModal({ closeType: 'close' }),
    () => !sameData(this.draft.form(), this.data()),
  );

  ngOnInit(): void {
    this.draft = new TaskDraft(this.data(), this.remark);
    if (!this.edit()) void this.suggestions.run();
  }

  protected addSuggestedTask(task: LeadTask): void {
    this.draft.takeSuggestion(task);
    this.suggestions.reset();
    this.sameDay.reset();
  }

  protected chooseType(type: number): void {
    this.draft.chooseType(type);
    if (this.sameDay.status() !== 'idle' && this.draft.day.text()) void this.sameDay.run();
  }

  protected changeDay(change: DateChange): void {
    if (this.draft.day.take(change)) void this.sameDay.run();
  }

  protected submit(): Promise<void> {
    // A date or time counts only once its box loses the focus, which on iOS a tap on a button doesn't cause.
    this.host.querySelector<HTMLElement>('input:focus')?.blur();
    this.checked.set(true);
    if (this.draft.isComplete()) return this.save(false);
    return this.alerts.showError(this.translation.translate('txt_FillMandatory'));
  }

  /** The user's form, with what only others have changed. Nothing if it must not be sent. */
  private async formToSave(entered: TaskForm): Promise<TaskForm | undefined> {
    const latest = this.latest();
    if (!latest) return entered;
    const now = await this.readAgain(latest);
    const shown = taskPartsOf(this.data());
    const parts =
      now &&
      (await this.edited.partsToSave({
        entered: taskPartsOf(entered),
        shown,
        before: shown,
        now: taskPartsOf(now),
      }));
    if (!parts) return undefined;
    const { schedule, ...others } = parts;
    return { ...others, ...schedule };
  }

  private post(form: TaskForm): Promise<ServiceResponse> {
    return this.edit() ? this.leads.updatetask(form) : this.leads.addtask(form);
  }

  private judge(reply: ServiceResponse): unknown {
    const refusal = reply.Error ?? reply;
    const warning = refusal.CustomMessages?.[0];
    if (hasCode(reply, ResponseCode.PASS)) return this.closeSaved(reply);
    // Not awaited: `save` must be free again if the user says yes while the warning is still fading in.
    if (warning && hasCode(refusal, ResponseCode.TaskThreshholdExceeded))
      return void this.alerts.showWarning(warning, 'warning-class', () => this.save(true));
    if (hasCode(refusal, ResponseCode.FAIL)) return this.alerts.showError(refusal.Message);
    return this.closeRefused(reply);
  }

  private closeSaved({ Message }: ServiceResponse): void {
    if (Message) void this.toasts.presentToast(Message, ABOVE_FAB);
    this.closeModal({ closeType: 'submit', resType: 'pass' });
  }

  private closeRefused(reply: ServiceResponse): void {
    if (this.edit()) {
      void this.alerts.showError(reply.Error?.Message);
      this.closeModal({ closeType: 'submit', resType: 'err' });
    } else {
      void this.toasts.presentErrorOrGenericMessage(reply);
      this.closeModal({ closeType: 'close' });
    }
  }
}
