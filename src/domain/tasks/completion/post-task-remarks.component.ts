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
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { sameData, sameMeaning } from '#core/functions/same-data';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { TaskCompletion } from '#core/models/task-form';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { setUpFormModal } from '#shared/fields/form-modal';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { StatusChipsComponent } from '#shared/fields/status-chips/status-chips.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { EditedRecord, type PartInWords } from '#shared/page/edited-record';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { send } from '#shared/page/send';
import { modalCloser } from '#shared/util/modal-content';
import { remarkChoice, RemarkFieldComponent } from '../remarks/remark-field.component';
import { outcomeOf, type OutcomeParts, type StoredOutcome } from '../task-forms';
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
  private readonly events = inject(CommunicationService);
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  readonly body = input.required<TaskCompletion>();
  /** What was stored when the modal was opened. */
  readonly stored = input.required<StoredOutcome>();
  /** Fetches what is stored now. */
  readonly latest = input.required<() => Promise<StoredOutcome>>();
  readonly closeModal = modalCloser<CompletionResult>();

  /** Created once the inputs are set. */
  protected draft!: CompletionDraft;
  protected readonly remark = remarkChoice('last');
  protected readonly mayAddTask = inject(Rights).mayEditLeads();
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

  /** What the form showed at first. */
  private shown!: OutcomeParts;
  private readonly edited = new EditedRecord<OutcomeParts>((part, outcome) =>
    this.inWords(part, outcome),
  );
  private readonly readAgain = readBeforeSaving();
  private readonly submitPostRemarksData = send(
    (body: TaskCompletion) => this.leads.markTaskComplete(body),
    {
      announce: ({ StageStatusDetails }) =>
        this.events.setLeadsChanged([StageStatusDetails.BuyerId]),
      onAccepted: (_, body) => this.finish(body),
    },
  );

  protected readonly submit = oneAtATime(async () => {
    this.checked.set(true);
    if (this.reasonFault()) return this.alerts.showError(this.reasonFault());
    const now = await this.readAgain(this.latest());
    const parts = now && (await this.partsToSave(now.parts));
    if (!parts) return;
    const { Details, ...StageStatusDetails } = parts;
    const body = { ...this.body(), Details, StageStatusDetails };
    // A try without a reply may have done it.
    if (isStored(parts, now)) this.finish(body);
    else await this.submitPostRemarksData(body);
  });

  protected readonly close = setUpFormModal(
    () => this.closeModal({ closeType: 'close' }),
    () => !sameData(this.entered(), this.shown),
  );

  ngOnInit(): void {
    this.draft = new CompletionDraft(this.body(), this.globals);
    this.remark.show(this.body().Details);
    this.shown = this.entered();
  }

  private async partsToSave(now: OutcomeParts): Promise<OutcomeParts | undefined> {
    const entered = this.entered();
    // A lead that isn't moved stays where others have moved it.
    if (!this.draft.movesLead()) entered.StageId = now.StageId;
    const parts = await this.edited.partsToSave({
      entered,
      shown: this.shown,
      before: this.stored().parts,
      now,
    });
    // The reason is about the stage that the user has chosen, not about another's.
    const isTheirStage = parts && !sameMeaning(parts.StageId, entered.StageId);
    return isTheirStage ? { ...parts, Remarks: now.Remarks } : parts;
  }

  private entered(): OutcomeParts {
    return outcomeOf(this.draft.completion(this.remark.text()));
  }

  private finish(data: TaskCompletion): void {
    this.closeModal({ closeType: 'submit', data, addTask: this.addTask() });
  }

  private inWords(part: keyof OutcomeParts, outcome: OutcomeParts): PartInWords {
    const { stages, statuses } = this.draft;
    const [title, text] =
      part === 'StageId'
        ? ['lbl_PipelineStage', chosen(stages, outcome.StageId)[0]?.Label]
        : part === 'StatusId'
          ? ['lbl_Status', chosen(statuses, outcome.StatusId)[0]?.Label]
          : ['lbl_Remarks', outcome.Details];
    return { title: this.translation.translate(title), text: text ?? '' };
  }
}

/** Whether a completed task has this outcome already. Without a remark or a stage, it keeps its own. */
function isStored(outcome: OutcomeParts, { isCompleted, parts }: StoredOutcome): boolean {
  const { Details, StageId, StatusId } = outcome;
  return (
    isCompleted &&
    (!Details || sameMeaning(Details, parts.Details)) &&
    (!StageId || sameId(StageId, parts.StageId)) &&
    (!StatusId || sameId(StatusId, parts.StatusId))
  );
}

function chosen(options: readonly FieldOption[], id: Id | undefined): FieldOption[] {
  return options.filter(({ Value }) => sameId(Value, id));
}
