import { inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { UnitStatus } from '#core/constants/unit-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import { fillText } from '#core/functions/texts';
import type { Id } from '#core/models/id';
import type { MenuOption } from '#core/models/menu-option';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { UnitRecord } from './records/unit-record';
import { unitName, unitStatusId } from './unit-state';
import { UnitService } from './unit.service';

/** The values of the two menu entries. They aren't statuses. */
export const ReleaseAction = { TAKE_BACK: 100, RELEASE: 200 } as const;

/** Releases units for sale and takes them back, for the menus of their cards and pages. */
@Injectable({ providedIn: 'root' })
export class UnitRelease {
  private readonly units = inject(UnitService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly rights = inject(Rights);
  /** Units that are being changed. There is no loader to keep the user from choosing it again. */
  private readonly pending = new Set<Id>();

  /** The one entry that fits a unit's status; none unless it is available or not released, and none for a prospect. */
  menuOf(unit: UnitRecord): MenuOption[] {
    if (this.rights.isProspect()) return [];
    const entry = (value: number, key: string) => [{ value, text: this.text(key, unit) }];
    const status = unitStatusId(unit);
    if (status === UnitStatus.UNAVAILABLE) return entry(ReleaseAction.RELEASE, 'lbl_ReleaseUnit');
    if (status === UnitStatus.AVAILABLE)
      return entry(ReleaseAction.TAKE_BACK, 'lbl_SetNotReleased');
    return [];
  }

  /** Does what an entry says; a release asks first. `onChanged` runs once the service has agreed. */
  async run(
    action: number,
    unit: UnitRecord,
    onChanged: (status: UnitStatus) => void,
  ): Promise<void> {
    if (action === ReleaseAction.TAKE_BACK)
      await this.change(unit, UnitStatus.UNAVAILABLE, onChanged);
    else if (await this.alerts.confirm({ header: this.text('lbl_UnitReleaseMsg', unit) }))
      await this.change(unit, UnitStatus.AVAILABLE, onChanged);
  }

  private async change(
    unit: UnitRecord,
    StatusId: UnitStatus,
    onChanged: (status: UnitStatus) => void,
  ): Promise<void> {
    if (this.pending.has(unit.Id)) return;
    this.pending.add(unit.Id);
    const request = this.units.updateUnitStatus({ UnitId: unit.Id, StatusId });
    const reply = await request.catch(() => undefined);
    this.pending.delete(unit.Id);
    const refusal = reply?.Message;
    if (!hasCode(reply, ResponseCode.PASS)) return this.alerts.showError(refusal);
    onChanged(StatusId);
    const key = StatusId === UnitStatus.AVAILABLE ? 'lbl_ToastSetReleased' : 'lbl_ToastNotReleased';
    await this.toasts.presentToast(this.text(key, unit));
  }

  private text(key: string, unit: UnitRecord): string {
    return fillText(this.translation.translate(key), { unitname: unitName(unit) });
  }
}
