import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { TranslationService } from '#core/translation/translation.service';
import type { Ballot, BallotUnit } from '#domain/ballots/ballot';
import { NOT_BUYING } from '#domain/ballots/ballot-unit-status';
import { BallotService, type BallotUnitKey } from '#domain/ballots/ballot.service';
import { UnitBooking } from '#domain/booking-ui/unit-booking/unit-booking';
import { unitDetailsLink } from '#domain/units/unit-links';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { stillAsShown } from '#shared/page/still-as-shown';
import { buyerIds, OpenBallot } from './open-ballot';

/** What can be done with a unit that the stored ballot asks for. */
@Injectable()
export class UnitActions {
  private readonly ballot = inject(OpenBallot);
  private readonly service = inject(BallotService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly isAsShown = stillAsShown();
  private readonly booking = new UnitBooking();
  private readonly navigator = pageNavigator();

  private readonly updateUnitPriority = send(
    (key: BallotUnitKey) => this.service.updateBallotUnit({ ...key, Status: NOT_BUYING }),
    {
      announce: () => {
        this.service.setRefreshBallots();
        void this.ballot.reload();
      },
      onAccepted: ({ Message }) => {
        if (Message) void this.toasts.presentToast(Message);
      },
      onRefused: () => this.toasts.presentErrorOrGenericMessage(),
    },
  );

  /** Opens the form of a new booking for the ballot, or the unit's existing booking. */
  sellOrReserve({ Id, BallotNumber }: Ballot, { UnitId }: BallotUnit): void {
    void this.booking.open(UnitId, { BallotId: Id, BallotNumber });
  }

  /** Asks, then notes that the buyers step back from a unit. */
  async markNotBuying(ballot: Ballot, { UnitId }: BallotUnit): Promise<void> {
    const key = { PropertyId: this.projectId, UnitId, BallotId: ballot.Id };
    const header = `${this.text('lbl_NotBuying')}?`;
    const message = this.text('txt_DeletePriorityConfirm');
    if (
      (await this.alerts.confirm({ header, message })) &&
      (await this.isStillQueued(ballot, UnitId))
    )
      await this.updateUnitPriority(key);
  }

  /** Opens the unit's own page. */
  openUnit({ UnitId }: BallotUnit): void {
    if (UnitId)
      void this.navigator.open(unitDetailsLink.at({ id: this.projectId, unitid: UnitId }));
  }

  /** Whether the ballot still heads the unit's queue, and for the same buyers. It is reloaded for that. */
  private isStillQueued(ballot: Ballot, UnitId: BallotUnit['UnitId']): Promise<boolean> {
    const stateOf = (one?: Ballot) => {
      const unit = one?.BallotUnits?.find((each) => sameId(each.UnitId, UnitId));
      return [unit?.Status, unit?.TopInQueue, buyerIds(one)];
    };
    return this.isAsShown(stateOf(ballot), async () =>
      (await this.ballot.reload()) ? stateOf(this.ballot.stored()) : undefined,
    );
  }

  private get projectId() {
    return this.ballot.setup()?.projectId ?? '';
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
