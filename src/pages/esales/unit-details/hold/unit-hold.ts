import { inject, Injectable } from '@angular/core';
import { UnitStatus } from '#core/constants/unit-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { fillText } from '#core/functions/texts';
import { TranslationService } from '#core/translation/translation.service';
import { UnitService } from '#domain/units/unit.service';
import { send } from '#shared/page/send';
import { ShownUnit } from '../shown-unit';

/** A new status, with the keys of the toast that follows it and of the header of a refusal. */
interface StatusChange {
  StatusId: UnitStatus;
  done: string;
  refused: string;
}

/** Holds the page's unit and frees it. The page shows a change only once the service has confirmed it. */
@Injectable()
export class UnitHold {
  private readonly shown = inject(ShownUnit);
  private readonly units = inject(UnitService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  private readonly changeUnitStatus = send(
    ({ StatusId }: StatusChange) =>
      this.units.updateUnitStatus({ UnitId: this.shown.unit().Id, StatusId }),
    {
      onAccepted: (_, { done }) => {
        void this.toasts.presentToast(this.text(done));
        return this.shown.getUnitDetails({ loader: true });
      },
      onRefused: (reply, { refused }) =>
        reply
          ? this.alerts.showErrorWithTitle(this.text(refused), reply.Message)
          : this.alerts.showGenericError(),
    },
  );

  /** Holds the unit at once. */
  hold(): Promise<void> {
    return this.changeUnitStatus({
      StatusId: UnitStatus.ON_HOLD,
      done: 'lbl_HoldSuccessToastMsg',
      refused: 'mesg_HoldFailure',
    });
  }

  /** Asks, then ends the hold. */
  async unHold(): Promise<void> {
    const header = this.text('lbl_UnHoldMessageHeader');
    const message = this.text('lbl_UnHoldMessage');
    if (!(await this.alerts.confirm({ header, message }))) return;
    await this.changeUnitStatus({
      StatusId: UnitStatus.AVAILABLE,
      done: 'lbl_UnHoldSuccessToastMsg',
      refused: 'mesg_HoldFailure',
    });
  }

  /** Makes a unit available that could not be booked. */
  releaseUnit(): Promise<void> {
    return this.changeUnitStatus({
      StatusId: UnitStatus.AVAILABLE,
      done: 'lbl_ToastSetReleased',
      refused: 'lbl_Fail',
    });
  }

  private text(key: string): string {
    const name = this.shown.name();
    return fillText(this.translation.translate(key), { 0: name, unitname: name });
  }
}
