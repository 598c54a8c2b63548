import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { injectLazily } from '#core/functions/inject-lazily';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { NoteForm } from '#core/models/task-form';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { setUpFormModal } from '#shared/fields/form-modal';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { EditedRecord } from '#shared/page/edited-record';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { send } from '#shared/page/send';
import { modalCloser } from '#shared/util/modal-content';

/** The remark on a unit. */
export interface UnitRemark {
  UnitId: Id;
  Details: string;
}

const LONGEST_UNIT_REMARK = 140;

/** Writes or edits a note on a lead, or the remark on a unit, and saves it. */
@Component({
  selector: 'app-nv-note-generate',
  imports: [PAGE_FRAME, IonFooter, TextFieldComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="close()" />
        <ion-title>{{ title() | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-text-field
        kind="area"
        name="others"
        [label]="('lbl_Remarks' | translate) + '*'"
        [maxLength]="5000"
        [fault]="fault()"
        [(text)]="text"
      />
    </ion-content>
    <ion-footer class="nv-foot">
      <button type="button" class="nv-button" (click)="submit()">
        {{ 'btn_Save' | translate }}
      </button>
    </ion-footer>
  `,
  styleUrl: '../form-modal.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvNoteGenerateComponent {
  private readonly leads = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly units = injectLazily(() =>
    import('#domain/units/unit.service').then((file) => file.UnitService),
  );
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  readonly data = input.required<NoteForm | UnitRemark>();
  /** Fetches the edited note or remark as it is now. */
  readonly latest = input<() => Promise<NoteForm | UnitRemark>>();
  readonly type = input.required<'create' | 'edit' | 'UpdateUnitRemark'>();
  /** A translation key or a text. */
  readonly title = input('');
  readonly closeModal = modalCloser<{ closeType: 'submit' | 'close' }>();

  protected readonly text = linkedSignal(() => this.data().Details);
  private readonly checked = signal(false);
  /** The key of the message why the text can't be saved. */
  private readonly objection = computed(() => {
    const { length } = this.text().trim();
    if (!length) return 'txt_FillMandatory';
    const isTooLong = this.type() === 'UpdateUnitRemark' && length > LONGEST_UNIT_REMARK;
    return isTooLong ? 'mesg_ErrorMax140Chars' : undefined;
  });
  protected readonly fault = computed(() => {
    const key = this.checked() ? this.objection() : undefined;
    return key && this.translation.translate(key);
  });

  private readonly edited = new EditedRecord<NoteForm | UnitRemark>((_, { Details }) => ({
    title: this.translation.translate('lbl_Remarks'),
    text: Details,
  }));
  private readonly readAgain = readBeforeSaving();
  private readonly submitNotesData = send((data: NoteForm | UnitRemark) => this.request(data), {
    announce: (data) => 'BuyerId' in data && this.events.setLeadsChanged([data.BuyerId]),
    creates: () => this.type() === 'create',
    onAccepted: ({ Message }) => {
      if (Message) void this.toasts.presentToast(Message, ABOVE_FAB);
      this.closeModal({ closeType: 'submit' });
    },
  });

  protected readonly close = setUpFormModal(
    () => this.closeModal({ closeType: 'close' }),
    () => this.text() !== this.data().Details,
  );

  protected readonly submit = oneAtATime(async () => {
    this.text.update((text) => text.trim());
    this.checked.set(true);
    if (this.fault()) return this.alerts.showError(this.fault());
    const data = await this.dataToSave();
    if (data) await this.submitNotesData(data);
  });

  private async dataToSave(): Promise<NoteForm | UnitRemark | undefined> {
    const before = this.data();
    const entered = { ...before, Details: this.text() };
    const latest = this.latest();
    if (!latest) return entered;
    const now = await this.readAgain(latest);
    return now && this.edited.partsToSave({ entered, shown: before, before, now });
  }

  private async request(data: NoteForm | UnitRemark): Promise<ServiceResponse> {
    if ('UnitId' in data)
      return (await this.units()).updateUnitInfo({ UnitId: data.UnitId, Remarks: data.Details });
    return this.latest() ? this.leads.updatetask(data) : this.leads.addtask(data);
  }
}
