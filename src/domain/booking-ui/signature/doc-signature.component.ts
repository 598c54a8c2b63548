import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NotificationService } from '#core/feedback/notification.service';
import type { DocumentSlot } from '#core/models/document-slot';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { setUpFormModal } from '#shared/fields/form-modal';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';
import { modalCloser } from '#shared/util/modal-content';
import { DrawingPadComponent } from './drawing-pad.component';
import {
  type Drawing,
  type Drawings,
  type SignatoryTab,
  signatoryTabs,
  signatureResult,
  type SignatureResult,
} from './signatories';

/** The modal in which a document's signatories draw their signatures, one after the other. It sends nothing. */
@Component({
  selector: 'app-nv-booking-doc-signature',
  imports: [
    CloseButtonComponent,
    DrawingPadComponent,
    IonHeader,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './doc-signature.component.html',
  styleUrl: './doc-signature.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingDocSignatureComponent {
  private readonly alerts = inject(NotificationService);

  /** The slot of the document. */
  readonly data = input.required<DocumentSlot>();
  /** What was drawn the last time, when the document couldn't be generated. */
  readonly earlier = input<Drawings>();
  readonly closeModal = modalCloser<SignatureResult>();

  protected readonly tabs = computed(() => signatoryTabs(this.data().Setting));
  protected readonly selected = linkedSignal(() => this.tabs().at(0));
  protected readonly drawings = linkedSignal(() => this.earlier() ?? {});
  protected readonly drawing = computed(() => {
    const tab = this.selected();
    return tab && this.drawings()[tab.Field];
  });

  /** Asks before signatures are lost. Those of an earlier try are kept by whoever opened the modal. */
  protected readonly close = setUpFormModal(
    () => this.closeModal(),
    () => this.drawings() !== this.earlier() && Object.values(this.drawings()).some(Boolean),
  );

  constructor() {
    afterNextRender(() => {
      if (this.data().Setting) return;
      void this.alerts.showError('Setting is missing');
      this.closeModal();
    });
  }

  protected onSelectBuyer(tab: SignatoryTab, button: HTMLElement): void {
    this.selected.set(tab);
    button.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  /** Stores the drawing of the selected signatory; none clears it. */
  protected keep(drawing: Drawing | undefined): void {
    const tab = this.selected();
    if (tab) this.drawings.update((drawings) => ({ ...drawings, [tab.Field]: drawing }));
  }

  protected done(): void {
    this.closeModal(signatureResult(this.drawings()));
  }
}
