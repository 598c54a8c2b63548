import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskCompletion } from '#core/models/task-form';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { send } from '#shared/page/send';
import { isNote } from './task-kinds';

type OnDone = () => void;

/** The changes to a task that need no form: each asks first, then sends its request and reports a refusal. */
@Injectable({ providedIn: 'root' })
export class TaskQuestions {
  private readonly leads = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  private readonly sendDeletion = send(
    (...[{ BuyerId, Id }]: [LeadTask, OnDone]) => this.leads.deletetask({ BuyerId, Id }),
    {
      announce: ({ BuyerId }) => this.announce(BuyerId),
      onAccepted: ({ Message }, _, onDeleted) => {
        if (Message) this.toast(Message);
        onDeleted();
      },
      onRefused: (reply, { BuyerId }) => {
        // A colleague may have deleted it.
        if (reply) this.announce(BuyerId);
        this.toast(reply?.Error?.Message || this.translation.translate('txt_ErrDelTask'));
      },
    },
  );
  private readonly sendReopening = send(
    (...[body]: [TaskCompletion, OnDone]) => this.leads.markTaskPending(body),
    {
      announce: ({ StageStatusDetails }) => this.announce(StageStatusDetails.BuyerId),
      onAccepted: (_reply, _body, onReopened) => onReopened(),
    },
  );

  /** Asks whether a task or note is to be deleted, and deletes it. */
  async askToDelete(task: LeadTask, onDeleted: OnDone): Promise<void> {
    const header = this.translation.translate(isNote(task) ? 'txt_DeleteNote' : 'txt_DeleteTask');
    const ok = this.translation.translate('lbl_Delete');
    if (await this.alerts.confirm({ header, ok, cssClass: 'alert-class-custom-delete' }))
      await this.sendDeletion(task, onDeleted);
  }

  /**
   * Asks whether a done task is to be open again, and reopens it.
   *
   * @param read Reads the task after the answer. It resolves with nothing if it must not be reopened.
   */
  async askToReopen(
    read: () => Promise<TaskCompletion | undefined>,
    onReopened: OnDone,
  ): Promise<void> {
    const message = this.translation.translate('txt_MarkTaskIncomplete');
    const body = (await this.alerts.confirm({ header: 'Info', message })) && (await read());
    if (body) await this.sendReopening(body, onReopened);
  }

  private announce(leadId: Id): void {
    this.events.setLeadsChanged([leadId]);
  }

  private toast(message: string): void {
    void this.toasts.presentToast(message, ABOVE_FAB);
  }
}
