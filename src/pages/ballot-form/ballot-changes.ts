import { ElementRef, inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { type Ballot, type BallotReply, SENT_FIELDS } from '#domain/ballots/ballot';
import { BallotService } from '#domain/ballots/ballot.service';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import { endEntry } from '#shared/fields/end-entry';
import { FormFocus } from '#shared/fields/form-focus';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { stillAsShown } from '#shared/page/still-as-shown';
import { firstFault } from './draft/ballot-checks';
import type { BallotDraft } from './draft/ballot-draft';
import { getBallotObject, type LatestBallot } from './draft/ballot-record';
import { EditedBallot } from './edited-ballot';
import { buyerIds, OpenBallot } from './open-ballot';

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
  private readonly isAsShown = stillAsShown();
  private readonly edited = inject(EditedBallot);
  private readonly navigator = pageNavigator();
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The service has saved the draft, and the page is closing. */
  isSaved = false;

  private readonly sendDraft = sendBuyer(
    ({ isMeant }, draft: BallotDraft, latest: LatestBallot) =>
      this.service[draft.edit ? 'update' : 'create'](getBallotObject(draft, latest, isMeant)),
    (reply) => this.followSave(reply),
    {
      announce: (draft) => this.announce(draft),
      personOf: (draft) => draft.persons,
      title: 'lbl_Warning',
      textCodeOnly: true,
    },
  );
  private readonly sendDeletion = send(
    (Id: Id, PropertyId: Id) => this.service.delete({ Id, PropertyId }),
    {
      announce: () => this.service.setRefreshBallots(),
      onReply: (reply) => this.followDeletion(reply),
      onError: () => this.toasts.presentErrorOrGenericMessage(),
    },
  );

  /** Checks the draft, and sends it or scrolls to its first fault. */
  readonly save = oneAtATime(async () => {
    const draft = this.ballot.draft();
    if (!draft) return;
    endEntry(this.page);
    const fault = firstFault(draft, (key) => this.text(key));
    if (fault) {
      if (fault.elementId) await this.focus.reveal(fault.elementId);
      return this.alerts.showError(fault.message);
    }
    const latest = await this.edited.settle(draft);
    return latest && this.sendDraft(draft, latest);
  });

  /** Asks, then deletes the stored ballot. */
  async delete(): Promise<void> {
    const [ballot, setup] = [this.ballot.stored(), this.ballot.setup()];
    if (!ballot || !setup) return;
    const header = this.text('txt_DeleteBallotConfirmTitle');
    const message = this.text('txt_DeleteBallotConfirmBody');
    if ((await this.alerts.confirm({ header, message })) && (await this.isStillSo(ballot)))
      await this.sendDeletion(ballot.Id, setup.projectId);
  }

  /** Whether nobody has changed the ballot since it was shown. Its leads and its places in queues are no part of it. */
  private isStillSo(ballot: Ballot): Promise<boolean> {
    const ownOf = (one: Ballot) => [
      SENT_FIELDS.map((name) => one[name]),
      one.BallotDocs?.map(({ Id }) => Id),
      buyerIds(one),
      one.BallotUnits?.map(({ UnitId, Status }) => [UnitId, Status]),
    ];
    return this.isAsShown(ownOf(ballot), async () => {
      const now = (await this.ballot.reload()) && this.ballot.stored();
      return now ? ownOf(now) : undefined;
    });
  }

  private followSave(reply: BallotReply): Promise<void> {
    const { Ballots, CustomMessages, Message } = reply;
    const isWhole = hasCode(reply, ResponseCode.PASS);
    if (!isWhole && !hasCode(reply, ResponseCode.PARTIAL_UPDATE))
      return this.alerts.showMessage(reply);

    const draft = this.ballot.draft();
    if (!isWhole && draft) this.announce(draft);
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
    this.navigator.back();
    return this.toasts.presentToast(Message || 'Ballot deleted successfully');
  }

  private announce(draft: BallotDraft): void {
    this.service.setRefreshBallots();
    // One by one, or the lead list would jump to its top.
    for (const { lead } of draft.buyers()) this.events.setLeadListUpdated(lead?.Id ?? '');
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
