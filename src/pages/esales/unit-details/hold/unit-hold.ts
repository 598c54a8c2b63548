import { inject, Injectable } from '@angular/core';
import { UnitStatus } from '#core/constants/unit-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { fillText } from '#core/functions/texts';
import { TranslationService } from '#core/translation/translation.service';
import { unitStatusId } from '#domain/units/unit-state';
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
      onRefused: async (reply, { StatusId, done, refused }) => {
        if (!reply) return this.alerts.showGenericError();
        if (await this.isDoneAlready(StatusId)) return this.toasts.presentToast(this.text(done));
        return this.alerts.showErrorWithTitle(this.text(refused), reply.Message);
      },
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

  /** An earlier try may have worked, though no reply came: then the service refuses the next one. */
  private async isDoneAlready(status: UnitStatus): Promise<boolean> {
    const isShown = await this.shown.getUnitDetails({ loader: true });
    const unit = this.shown.unit();
    return isShown && unitStatusId(unit) === status && !unit.UnitHoldStatusDet?.AgentName;
  }

  private text(key: string): string {
    const name = this.shown.name();
    return fillText(this.translation.translate(key), { 0: name, unitname: name });
  }
}
