import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import type { LeadAction } from '#core/constants/lead-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { LeadStage } from '#core/models/locale-settings';
import type { CustomMessageItem } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import type { Lead } from '../../lead';
import { changeOf, leadChanges } from '../lead-changes';
import type { UnchangedLeads } from '../read-again';
import { leavesLeadsToChange } from './action-choices';
import { ACTION_FORM } from './action-form';
import { ChangeMessagesComponent } from './change-messages.component';
import { MoveFormComponent } from './move-form.component';
import { ReassignFormComponent } from './reassign-form.component';
import { StatusFormComponent } from './status-form.component';

/** What the modal is opened for. */
export interface LeadActionModalData {
  type: LeadAction;
  /** At least one lead. */
  selected: readonly Lead[];
  /** What the service said at the check. */
  msg: readonly CustomMessageItem[];
  /** The stage on which a move starts, for a lead that was dropped as lost. */
  stage?: LeadStage;
}

/** How the user left the modal. */
export interface LeadActionModalResult {
  closeType: 'submit' | 'close';
  actionType: LeadAction;
  /** After "submit", copies of the leads with the choice written in. */
  selected: readonly Lead[];
  newRemarks?: string;
}

const texts = {
  move: { title: 'txt_MoveLead', submit: 'lbl_Move' },
  reassign: { title: 'txt_ReassignLead', submit: 'lbl_Reassign' },
  status: { title: 'txt_UpdateStatus', submit: 'lbl_UpdateStatus' },
  delete: { title: 'txt_DeleteLead', submit: 'lbl_Delete' },
  copy: { title: 'txt_DuplicateLead', submit: 'lbl_Duplicate' },
};

/** The modal in which the user completes a change to one lead or several. Its opener sends the change. */
@Component({
  selector: 'app-selected-lead',
  imports: [
    PAGE_FRAME,
    ChangeMessagesComponent,
    IonFooter,
    MoveFormComponent,
    ReassignFormComponent,
    StatusFormComponent,
  ],
  templateUrl: './selected-lead.component.html',
  styles: `
    ion-content {
      --background: var(--nv-paper);
    }

    .sections {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--nv-5);
      padding-block: var(--nv-4) var(--nv-5);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectedLeadComponent {
  readonly data = input.required<LeadActionModalData>();
  readonly unchanged = input.required<UnchangedLeads>();

  readonly closeModal = modalCloser<LeadActionModalResult>();
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly form = viewChild(ACTION_FORM);

  protected readonly leads = linkedSignal(() => this.data().selected);
  protected readonly change = computed(() => changeOf(this.data().type));
  protected readonly texts = computed(() => texts[this.change() ?? 'copy']);
  /** One lead's name and project, or how many leads there are. */
  protected readonly about = computed(() => {
    const [lead, ...others] = this.leads();
    return others.length
      ? `${others.length + 1} ${this.translation.translate('lbl_Leads')}`
      : [lead?.Name, lead?.PropertyName].filter(Boolean).join(', ');
  });
  /** Nothing can be changed: the modal only says why. */
  protected readonly hideForm = computed(() => !leavesLeadsToChange(this.data().msg));
  /** The form of a single lead needs no explanation. */
  protected readonly showsMessages = computed(() => {
    const { type, msg } = this.data();
    const change = this.change();
    if (!change || !msg.length) return false;
    return change === 'delete' || type === leadChanges[change].kinds[1] || this.hideForm();
  });

  /** Leads that a colleague has changed in the meantime are shown as they are now, for the user to decide again. */
  protected readonly submit = oneAtATime(async () => {
    const form = this.form();
    const values = form ? form.values() : {};
    if (!values) return this.alerts.showError(this.translation.translate('txt_FillMandatory'));
    const leads = await this.unchanged()(this.leads(), (now) =>
      now.length ? this.leads.set(now) : this.close(),
    );
    if (!leads) return;
    this.closeModal({
      closeType: 'submit',
      actionType: this.data().type,
      selected: leads.map((lead) => ({ ...lead, ...values })),
      newRemarks: form?.remarks?.(),
    });
  });

  constructor() {
    setUpModal(() => this.close());
  }

  protected close(): void {
    const { type, selected } = this.data();
    this.closeModal({ closeType: 'close', actionType: type, selected });
  }
}
