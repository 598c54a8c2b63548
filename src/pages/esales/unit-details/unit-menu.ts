import { inject, Injectable, signal } from '@angular/core';
import type { ShareKind } from '#core/constants/share-codes';
import { Modals } from '#core/modals/modals';
import type { MenuOption } from '#core/models/menu-option';
import { Sharing } from '#core/sharing/sharing';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import {
  NvNoteGenerateComponent,
  type UnitRemark,
} from '#domain/tasks/note/note-generate.component';
import { ReleaseAction, UnitRelease } from '#domain/units/unit-release';
import { ShownUnit } from './shown-unit';
import { UnitSharing } from './unit-sharing';

/** The value of the entry that edits the remark. */
const REMARK = 1000;

/** The menu in the page's header, and what its entries do. */
@Injectable()
export class UnitMenu {
  private readonly shown = inject(ShownUnit);
  private readonly unitSharing = inject(UnitSharing);
  private readonly release = inject(UnitRelease);
  private readonly rights = inject(Rights);
  private readonly sharing = inject(Sharing);
  private readonly modals = inject(Modals);
  private readonly translation = inject(TranslationService);
  private readonly remarkSaved = signal(false);

  /** The user has saved a remark, which must now be shown. */
  readonly isRemarkExpanded = this.remarkSaved.asReadonly();

  /** Release, remark, then the ways to share. */
  entries(): MenuOption[] {
    const unit = this.shown.unit();
    const text = this.translation.translate(unit.Remarks ? 'lbl_EditRemarks' : 'lbl_AddRemarks');
    return [
      ...(this.shown.settings()?.AllowSetNotRelease ? this.release.menuOf(unit) : []),
      ...(this.rights.isProspect() ? [] : [{ value: REMARK, text }]),
      ...this.sharing.options(),
    ];
  }

  onCardMenuChanged({ value }: MenuOption): void {
    if (value === REMARK) void this.UpdateRemark();
    else if (value === ReleaseAction.RELEASE || value === ReleaseAction.TAKE_BACK)
      void this.release.run(value, this.shown.unit(), (status) => this.shown.setStatus(status));
    else this.unitSharing.shareUnit(value as ShareKind);
  }

  /** Opens the editor with the present remark on the unit, which it saves. */
  async UpdateRemark(): Promise<void> {
    if (!(await this.shown.getUnitDetails({ loader: true }))) return;
    const { data } = await this.modals.ask(NvNoteGenerateComponent, {
      data: this.remark(),
      latest: async () => {
        if (await this.shown.getUnitDetails()) return this.remark();
        throw new Error('The unit could not be read.');
      },
      type: 'UpdateUnitRemark',
      title: 'Remarks',
    });
    if (data?.closeType === 'submit') this.remarkSaved.set(true);
    // Also after a save without a reply, which the user has then given up.
    await this.shown.getUnitDetails();
  }

  private remark(): UnitRemark {
    const { Id, Remarks } = this.shown.unit();
    return { Details: Remarks ?? '', UnitId: Id };
  }
}
