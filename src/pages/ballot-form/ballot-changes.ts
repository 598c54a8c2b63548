import { ElementRef, inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import type { BallotReply } from '#domain/ballots/ballot';
import { BallotService } from '#domain/ballots/ballot.service';
import { leadsOfBuyers } from '#domain/leads/buyer-leads';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import { endEntry } from '#shared/fields/end-entry';
import { FormFocus } from '#shared/fields/form-focus';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { firstFault } from './draft/ballot-checks';
import type { BallotDraft } from './draft/ballot-draft';
import { getBallotObject } from './draft/ballot-record';
import { OpenBallot } from './open-ballot';

/** Saves and deletes the page's ballot. */
@Injectable()
export class BallotChanges {
  private readonly ballot = inject(OpenBallot);
  private readonly service = inject(BallotService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly focus = inject(FormFocus);
  private readonly navigator = pageNavigator();
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The service has saved the draft, and the page is closing. */
  isSaved = false;

  private readonly sendDraft = sendBuyer(
    ({ isMeant }, draft: BallotDraft) =>
      this.service[draft.edit ? 'update' : 'create'](getBallotObject(draft, isMeant)),
    (reply) => this.followSave(reply),
    {
      personOf: (draft) => draft.persons,
      title: 'lbl_Warning',
      textCodeOnly: true,
      onError: (error) => this.alerts.showError((error as ServiceResponse | undefined)?.Message),
    },
  );
  private readonly sendDeletion = send(
    (Id: Id, PropertyId: Id) => this.service.delete({ Id, PropertyId }),
    {
      onReply: (reply) => this.followDeletion(reply),
      onError: (error) => this.toasts.presentErrorOrGenericMessage(error as ServiceResponse),
    },
  );

  /** Checks the draft, and sends it or scrolls to its first fault. */
  async save(): Promise<void> {
    const draft = this.ballot.draft();
    if (!draft) return;
    endEntry(this.page);
    const fault = firstFault(draft, (key) => this.text(key));
    if (!fault) return this.sendDraft(draft);
    if (fault.elementId) await this.focus.reveal(fault.elementId);
    await this.alerts.showError(fault.message);
  }

  /** Asks, then deletes the stored ballot. */
  async delete(): Promise<void> {
    const [ballot, setup] = [this.ballot.stored(), this.ballot.setup()];
    if (!ballot || !setup) return;
    const header = this.text('txt_DeleteBallotConfirmTitle');
    const message = this.text('txt_DeleteBallotConfirmBody');
    if (await this.alerts.confirm({ header, message }))
      await this.sendDeletion(ballot.Id, setup.projectId);
  }

  private followSave(reply: BallotReply): Promise<void> {
    const { Ballots, CustomMessages, Message } = reply;
    const isWhole = hasCode(reply, ResponseCode.PASS);
    if (!isWhole && !hasCode(reply, ResponseCode.PARTIAL_UPDATE))
      return this.alerts.showMessage(reply);

    this.service.setRefreshBallots();
    const buyers = this.ballot.draft()?.buyers() ?? [];
    this.events.setLeadsChanged(leadsOfBuyers(buyers.map(({ lead }) => ({ Id: lead?.Id }))));
    const saved = Ballots?.[0];
    if (saved) this.ballot.show(saved);
    else {
      this.isSaved = true;
      this.navigator.back();
    }
    if (isWhole) return Message ? this.toasts.presentToast(Message) : Promise.resolve();
    const notice = CustomMessages?.[0];
    return notice
      ? this.alerts.showAlertAsync(notice.Title ?? '', notice.Body ?? '')
      : this.alerts.showGenericError();
  }

  private followDeletion(reply: ServiceResponse): Promise<void> {
    const { Message } = reply;
    if (!hasCode(reply, ResponseCode.PASS)) return this.alerts.showError(Message);
    this.service.setRefreshBallots();
    this.navigator.back();
    return this.toasts.presentToast(Message || 'Ballot deleted successfully');
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
