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
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

/** The booking whose request is rejected, and why. */
export interface RejectReasonData {
  PropertyId: Id;
  BookingId: Id;
  Details: string;
}

/** Only after "submit" is `Details` a reason to send. */
export interface RejectReasonResult {
  closeType: 'submit' | 'close';
  data: RejectReasonData;
}

/** Asks why a request is rejected. It sends nothing itself. */
@Component({
  selector: 'app-nv-booking-rejectreason',
  imports: [PAGE_FRAME, IonFooter, TextFieldComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="dismiss('close')" />
        <ion-title>
          {{ title() }}
          <small>{{ about() }}</small>
        </ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-text-field
        kind="area"
        name="others"
        [label]="('lbl_ReasonForReject' | translate) + '*'"
        [rows]="4"
        [maxLength]="399"
        [fault]="fault()"
        [(text)]="reason"
      />
    </ion-content>
    <ion-footer class="nv-foot">
      <button type="button" class="nv-button" (click)="submit()">
        {{ 'btn_SendRejection' | translate }}
      </button>
    </ion-footer>
  `,
  styles: `
    ion-content {
      --background: var(--nv-paper);
      --padding-top: var(--nv-5);
      --padding-bottom: var(--nv-5);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingRejectreasonComponent {
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  readonly data = input.required<RejectReasonData>();
  readonly title = input('');
  /** The names of project and unit. */
  readonly about = input('');
  readonly closeModal = modalCloser<RejectReasonResult>();

  protected readonly reason = linkedSignal(() => this.data().Details);
  private readonly checked = signal(false);
  protected readonly fault = computed(() =>
    this.checked() && !this.reason() ? this.translation.translate('txt_FillMandatory') : undefined,
  );

  constructor() {
    setUpModal(() => this.dismiss('close'));
  }

  protected submit(): void {
    this.reason.update((text) => text.trim());
    this.checked.set(true);
    if (this.fault()) void this.alerts.showError(this.fault());
    else this.dismiss('submit');
  }

  protected dismiss(closeType: RejectReasonResult['closeType']): void {
    this.closeModal({ closeType, data: { ...this.data(), Details: this.reason() } });
  }
}
