import { DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode, refusalText } from '#core/functions/reply-codes';
import { Modals } from '#core/modals/modals';
import type { LeadStage } from '#core/models/locale-settings';
import type { CustomMessageItem, ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import type { Lead } from '../lead';
import { LeadService } from '../lead.service';
import { type StartedChange, verdictOf } from './check-verdict';
import type { LeadActionOptions } from './lead-action-options';
import { leadChanges, wordedMessage } from './lead-changes';
import { readAgain, type UnchangedLeads, unchangedLeads } from './read-again';
import { SelectedLeadComponent } from './selected-lead/selected-lead.component';

/** A change whose leads have the user's choices. */
interface ChosenChange extends StartedChange {
  remarks?: string;
}

/** The service's reply to the check of a change, with the leads as they were read for it. */
interface CheckedChange {
  reply: ServiceResponse;
  started: StartedChange;
}

/**
 * The steps of a change to leads: reading them again, the check, the user's choice, the confirmed request. Create it in
 * a page's injection context.
 */
export class ChangeExchange {
  private readonly service = inject(LeadService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly events = inject(CommunicationService);
  private readonly router = inject(Router);
  private readonly page = inject(DestroyRef);
  private readonly readAgain: ReturnType<typeof readAgain>;
  private readonly unchanged: UnchangedLeads;
  /** The address at which the last change was started. */
  private startedAt = '';

  /** Starts a change: what the service says about it decides what the user is shown. */
  readonly check = send((started: StartedChange) => this.postCheck(started), {
    onReply: (checked) => checked && this.followCheck(checked),
    onError: () => this.hasLeft() || this.alerts.showGenericError(),
  });

  private readonly confirm = send((chosen: ChosenChange) => this.postConfirmed(chosen), {
    announce: ({ change, leads }) => change !== 'delete' && this.announce(leads),
    onError: (error, { change, leads }) => {
      // Their cards and pages find out whether they are gone.
      if (change === 'delete') this.announce(leads);
      return this.alerts.showError(refusalText(error));
    },
    onReply: (reply, chosen) =>
      hasCode(reply, ResponseCode.PASS) ? this.finish(reply, chosen) : this.refuse(reply, chosen),
  });

  constructor(private readonly options: LeadActionOptions) {
    this.readAgain = readAgain(options);
    this.unchanged = unchangedLeads(options);
  }

  /** Lets the user choose in the modal, and sends the choice. With a stage, a move starts on that one. */
  async choose(
    started: StartedChange,
    msg: readonly CustomMessageItem[],
    stage?: LeadStage,
  ): Promise<void> {
    const { data } = await this.modals.ask(SelectedLeadComponent, {
      data: { type: started.kind, selected: started.leads, msg, stage },
      unchanged: this.unchanged,
    });
    if (data?.closeType === 'submit')
      await this.submit({ ...started, leads: data.selected, remarks: data.newRemarks });
  }

  /**
   * Asks the service with the leads as they are now: given other values, it would make those changes at once, and undo
   * what a colleague has done since the page was loaded. Nothing when no lead is left, or the user has moved on.
   */
  private async postCheck(started: StartedChange): Promise<CheckedChange | undefined> {
    this.startedAt = this.router.url;
    const leads = await this.readAgain(started.leads);
    if (!leads.length || this.hasLeft()) return undefined;
    const reply = await leadChanges[started.change].post(this.service, leads, { Confirm: false });
    return { reply, started: { ...started, leads } };
  }

  /** Nothing may open over another page. The address changes before Ionic's page does. */
  private hasLeft(): boolean {
    return this.page.destroyed || this.startedAt !== this.router.url;
  }

  private async followCheck({ reply, started }: CheckedChange): Promise<void> {
    if (this.hasLeft()) return;
    const verdict = verdictOf(reply, started);
    switch (verdict.show) {
      case 'modal':
        return void this.choose(started, verdict.messages);
      case 'warning':
        return this.alerts.showDeleteError(verdict.message, 'warning-class');
      case 'deleteQuestion':
        return void this.askToDelete(started, verdict.message);
      case 'error':
        return this.alerts.showError(verdict.text);
    }
  }

  private async askToDelete(
    started: StartedChange,
    { Title, Collection }: CustomMessageItem,
  ): Promise<void> {
    const agreed = await this.alerts.confirm({
      header: Title || this.translation.translate('txt_DeleteLead'),
      subHeader: Collection?.[0]?.Name,
      message: Collection?.[0]?.Value,
      ok: this.translation.translate('lbl_Delete'),
      cssClass: 'alert-class-custom-delete',
    });
    if (agreed) await this.submit(started);
  }

  private submit(chosen: ChosenChange): Promise<void> {
    this.options.onSubmitted?.();
    return this.confirm(chosen);
  }

  private postConfirmed({ change, leads, remarks }: ChosenChange): Promise<ServiceResponse> {
    if (change === 'status') this.service.createGA(LeadAnalyticsEvent.STATUS_VIEW, this.router.url);
    return leadChanges[change].post(this.service, leads, { Confirm: true, Notes: remarks });
  }

  private finish(reply: ServiceResponse, { change, kind, leads }: ChosenChange): void {
    const { onDeleted, ownDoneTexts, toastClass } = this.options;
    const [one, several] = leadChanges[change].done;
    const ownText = this.translation.translate(leads.length > 1 ? several : one);
    this.service.createGA(kind, this.router.url);
    if (change === 'move') this.events.setRefreshLeadsOffered();
    void this.toasts.presentToast((!ownDoneTexts && reply.Message) || ownText, toastClass);
    if (change !== 'delete') return;
    this.events.setLeadsChanged([]);
    onDeleted?.();
  }

  private announce(leads: readonly Lead[]): void {
    this.events.setLeadsChanged(leads.map(({ Id }) => Id));
  }

  private refuse(reply: ServiceResponse, { change }: ChosenChange): Promise<void> {
    const { Error } = reply;
    const { namesFailedStep, onDeleteRefused } = this.options;
    if (change === 'delete') return this.alerts.showError(Error?.Message, onDeleteRefused);
    const message = wordedMessage(reply);
    if (message) return this.alerts.showDeleteError(message, 'warning-class');
    const fallback = namesFailedStep ? leadChanges[change].failed : undefined;
    return this.alerts.showError(Error?.Message || fallback);
  }
}
