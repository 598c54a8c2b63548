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
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { injectLazily } from '#core/functions/inject-lazily';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { NoteForm } from '#core/models/task-form';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { send } from '#shared/page/send';
import { modalCloser } from '#shared/util/modal-content';
import { setUpFormModal } from '../form-modal';
import { withOthersChanges } from '../task-forms';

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
  private readonly units = injectLazily(() =>
    import('#domain/units/unit.service').then((file) => file.UnitService),
  );
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  readonly data = input.required<NoteForm | UnitRemark>();
  /** Fetches the form of the edited note as it is now. */
  readonly latest = input<() => Promise<NoteForm>>();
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

  private readonly submitNotesData = send(() => this.request(this.text()), {
    onAccepted: ({ Message }) => {
      if (Message) void this.toasts.presentToast(Message, ABOVE_FAB);
      this.closeModal({ closeType: 'submit' });
    },
  });

  protected readonly close = setUpFormModal(
    () => this.closeModal({ closeType: 'close' }),
    () => this.text() !== this.data().Details,
  );

  protected submit(): Promise<void> {
    this.text.update((text) => text.trim());
    this.checked.set(true);
    return this.fault() ? this.alerts.showError(this.fault()) : this.submitNotesData();
  }

  private async request(Details: string): Promise<ServiceResponse> {
    const data = this.data();
    if ('UnitId' in data)
      return (await this.units()).updateUnitInfo({ UnitId: data.UnitId, Remarks: Details });
    const note = { ...data, Details };
    const now = await this.latest()?.();
    return now
      ? this.leads.updatetask(withOthersChanges(note, data, now))
      : this.leads.addtask(note);
  }
}
