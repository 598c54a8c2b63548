import { inject, Injectable, linkedSignal } from '@angular/core';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { answered, hasCode } from '#core/functions/reply-codes';
import { TranslationService } from '#core/translation/translation.service';
import { ballotFormLink } from '#domain/ballots/ballot-links';
import { NOT_BUYING } from '#domain/ballots/ballot-unit-status';
import { BallotService, type BallotUnitKey } from '#domain/ballots/ballot.service';
import type { UnitPriorityEntry } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { stillAsShown } from '#shared/page/still-as-shown';
import { ShownUnit } from '../shown-unit';

/** The ballots that queue for the page's unit. */
@Injectable()
export class UnitPriorities {
  private readonly shown = inject(ShownUnit);
  private readonly units = inject(UnitService);
  private readonly ballots = inject(BallotService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  private readonly isAsShown = stillAsShown();
  private readonly counted = linkedSignal(() => this.shown.unit().UnitPriority ?? 0);
  private readonly list = load(() => this.fetch(), {
    loader: true,
    onLoaded: (entries) => this.counted.set(entries.length),
  });
  private readonly deleteUnitPriority = send(
    (key: BallotUnitKey) => this.ballots.deleteBallotUnit(key),
    {
      announce: () => this.ballots.setRefreshBallots(),
      onAccepted: ({ Message }) => Message && this.tell(Message),
      onRefused: (reply) => this.tell(hasCode(reply, ResponseCode.FAIL) ? reply.Message : ''),
    },
  );
  private readonly updateUnitPriority = send(
    (key: BallotUnitKey) => this.ballots.updateBallotUnit({ ...key, Status: NOT_BUYING }),
    {
      announce: () => this.ballots.setRefreshBallots(),
      onAccepted: ({ Message }) => Message && this.tell(Message),
      onRefused: () => this.tell(),
    },
  );

  /** Those that still wait come first. None before the first load. */
  readonly entries = this.list.value;
  readonly failed = this.list.failed;
  /** From the unit or the list, whichever loaded last. */
  readonly count = this.counted.asReadonly();

  loadUnitPriority(): void {
    void this.list.run();
  }

  openBallot({ BallotId, BallotNumber }: UnitPriorityEntry): void {
    void this.navigator.open(ballotFormLink, { ballotId: BallotId, ballotNo: BallotNumber });
  }

  /** Asks, then removes the unit from a ballot. */
  async remove(entry: UnitPriorityEntry): Promise<void> {
    const header = this.translation.translate('lbl_DeletePriority');
    if ((await this.confirm(header)) && (await this.isStillQueued(entry)))
      await this.deleteUnitPriority(this.keyOf(entry));
  }

  /** Asks, then notes that a ballot's buyers step back. */
  async markNotBuying(entry: UnitPriorityEntry): Promise<void> {
    const header = `${this.translation.translate('lbl_NotBuying')}?`;
    if ((await this.confirm(header)) && (await this.isStillQueued(entry)))
      await this.updateUnitPriority(this.keyOf(entry));
  }

  private async fetch(): Promise<UnitPriorityEntry[]> {
    const reply = await this.units.GetUnitPriorityList({ UnitId: this.shown.unit().Id });
    const all = answered(reply, 'UnitPriorities').UnitPriorities ?? [];
    return [...all.filter(({ Status }) => !Status), ...all.filter(({ Status }) => Status)];
  }

  private keyOf({ BallotId }: UnitPriorityEntry): BallotUnitKey {
    return { PropertyId: this.shown.project().Id, UnitId: this.shown.unit().Id, BallotId };
  }

  private confirm(header: string): Promise<boolean> {
    const message = this.translation.translate('txt_DeletePriorityConfirm');
    return this.alerts.confirm({ header, message });
  }

  /** Whether the ballot is still in the queue as its card showed it. The list is reloaded for that. */
  private isStillQueued({ BallotId, BuyerName, Status }: UnitPriorityEntry): Promise<boolean> {
    return this.isAsShown({ BuyerName, Status }, async () => {
      if (!(await this.list.run())) return undefined;
      const entry = this.entries()?.find((one) => sameId(one.BallotId, BallotId));
      return { BuyerName: entry?.BuyerName, Status: entry?.Status };
    });
  }

  private tell(message?: string): void {
    void this.toasts.presentToast(message || GenericErrorMessage);
  }
}
