import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { EditAction } from '#core/constants/form-codes';
import { UnitStatus } from '#core/constants/unit-codes';
import type { MenuOption } from '#core/models/menu-option';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { getBallotUnitStatusIcon, NOT_BUYING } from '#domain/ballots/ballot-unit-status';
import type { UnitPriorityEntry } from '#domain/units/records/interest-records';
import { unitStatusId } from '#domain/units/unit-state';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { BookingEntry } from '../booking-entry';
import { ShownUnit } from '../shown-unit';
import { NvUnitinterestListItemComponent } from './interest-item.component';
import { UnitPriorities } from './unit-priorities';

/** The queue of ballots for the unit. Once the launch has begun, the first that waits can book it. */
@Component({
  selector: 'app-priority-tab',
  imports: [
    IonButton,
    LoadFailureComponent,
    NvUnitinterestListItemComponent,
    NvZeroStateComponent,
    TranslatePipe,
  ],
  templateUrl: './priority-tab.component.html',
  styleUrl: './tab.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PriorityTabComponent {
  private readonly shown = inject(ShownUnit);
  private readonly translation = inject(TranslationService);

  protected readonly priorities = inject(UnitPriorities);
  protected readonly booking = inject(BookingEntry);
  protected readonly iconOf = getBallotUnitStatusIcon;
  protected readonly startLaunchEvent = computed(
    () => !!this.shown.project().BallotConfigJson?.StartLaunchEvent,
  );
  /** Before the launch a ballot can drop the unit; after it, step back while the unit is available. */
  protected readonly ellipsisItems = computed((): MenuOption[] => {
    if (!this.startLaunchEvent())
      return [{ value: EditAction.Delete, text: this.translation.translate('lbl_Delete') }];
    if (unitStatusId(this.shown.unit()) !== UnitStatus.AVAILABLE) return [];
    return [{ value: NOT_BUYING, text: this.translation.translate('lbl_NotBuying') }];
  });

  protected onCardMenuChanged(action: number, entry: UnitPriorityEntry): void {
    if (action === NOT_BUYING) void this.priorities.markNotBuying(entry);
    else void this.priorities.remove(entry);
  }
}
