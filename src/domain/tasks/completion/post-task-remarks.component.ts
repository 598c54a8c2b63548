import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonFooter } from '@ionic/angular/ion-footer';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { TaskCompletion } from '#core/models/task-form';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { StatusChipsComponent } from '#shared/fields/status-chips/status-chips.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { send } from '#shared/page/send';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { remarkChoice, RemarkFieldComponent } from '../remarks/remark-field.component';
import { withOthersChanges } from '../task-forms';
import { CompletionDraft } from './completion-draft';

/** How the completion was left: given up, or saved, perhaps to go on with the next task. */
export type CompletionResult =
  { closeType: 'close' } | { closeType: 'submit'; data: TaskCompletion; addTask: boolean };

/** Up to this many statuses are shown side by side. */
const MOST_CHIPS = 3;

/** Completes a task with its outcome: a remark, the lead's status, and perhaps a move to another stage. */
@Component({
  selector: 'app-nv-post-task-remarks',
  imports: [
    PAGE_FRAME,
    IonCheckbox,
    IonFooter,
    RemarkFieldComponent,
    SelectFieldComponent,
    StatusChipsComponent,
    TextFieldComponent,
  ],
  templateUrl: './post-task-remarks.component.html',
  styleUrl: '../form-modal.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvPostTaskRemarksComponent implements OnInit {
  private readonly leads = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  readonly body = input.required<TaskCompletion>();
  /** Fetches it as it would start now. */
  readonly latest = input.required<() => Promise<TaskCompletion>>();
  readonly closeModal = modalCloser<CompletionResult>();

  /** Created once the inputs are set. */
  protected draft!: CompletionDraft;
  protected readonly remark = remarkChoice('last');
  protected readonly mayEditLeads = inject(Rights).mayEditLeads();
  protected readonly addTask = signal(false);
  private readonly checked = signal(false);

  protected readonly hasManyStatuses = computed(() => this.draft.statuses.length > MOST_CHIPS);
  protected readonly status = computed(() => chosen(this.draft.statuses, this.draft.statusId()));
  protected readonly stage = computed(() => chosen(this.draft.stages, this.draft.stageId()));
  protected readonly reason = computed(() => chosen(this.draft.reasons, this.draft.reasonId()));
  protected readonly reasonFault = computed(() =>
    this.checked() && this.draft.lacksReason()
      ? this.translation.translate('txt_FillMandatory')
      : undefined,
  );

  private readonly submitPostRemarksData = send((body: TaskCompletion) => this.post(body), {
    onAccepted: (_, data) =>
      this.closeModal({ closeType: 'submit', data, addTask: this.addTask() }),
  });

  constructor() {
    setUpModal(() => this.close());
  }

  ngOnInit(): void {
    this.draft = new CompletionDraft(this.body(), this.globals, this.mayEditLeads);
    this.remark.show(this.body().Details);
  }

  protected submit(): Promise<void> {
    this.checked.set(true);
    if (this.reasonFault()) return this.alerts.showError(this.reasonFault());
    return this.submitPostRemarksData(this.draft.completion(this.remark.text()));
  }

  protected close(): void {
    this.closeModal({ closeType: 'close' });
  }

  private async post(body: TaskCompletion): Promise<ServiceResponse> {
    const now = await this.latest()();
    const StageStatusDetails = withOthersChanges(
      body.StageStatusDetails,
      this.body().StageStatusDetails,
      now.StageStatusDetails,
    );
    return this.leads.markTaskComplete({ ...body, StageStatusDetails });
  }
}

function chosen(options: readonly FieldOption[], id: Id | undefined): FieldOption[] {
  return options.filter(({ Value }) => sameId(Value, id));
}
