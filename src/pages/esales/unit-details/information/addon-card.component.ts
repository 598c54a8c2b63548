import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { answered } from '#core/functions/reply-codes';
import { fillText } from '#core/functions/texts';
import { TranslationService } from '#core/translation/translation.service';
import type { UnitAddon } from '#domain/units/records/unit-requests';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import {
  type DefinitionListData,
  NvDefinitionListComponent,
} from '../definition-list/definition-list.component';
import { ShownUnit } from '../shown-unit';

/** What can be bought with the unit. It is asked for when the card opens, and forgotten when the unit is reloaded. */
@Component({
  selector: 'app-addon-card',
  imports: [NvDefinitionListComponent],
  template: `
    <app-nv-definition-list
      [data]="addonData()"
      (expandToggleClicked)="addonToggleClicked($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddonCardComponent {
  private readonly shown = inject(ShownUnit);
  private readonly units = inject(UnitService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  private readonly addons = linkedSignal({
    source: this.shown.unit,
    computation: (): UnitAddon[] => [],
  });
  private readonly expand = linkedSignal({
    source: this.shown.unit,
    computation: () => ({ expanded: false }),
  });
  private readonly request = load(() => this.getAddons(), {
    loader: true,
    onLoaded: (addons) => this.addons.set(addons),
    onError: () => this.alerts.showError(this.translation.translate('lbl_ErrorLoadAddons')),
  });

  protected readonly addonData = computed((): DefinitionListData => {
    const count = this.shown.unit().AvailableAddonsCount;
    const prefix = this.translation.translate('mesg_AddonPrefix');
    return {
      title: fillText(this.translation.translate('mesg_AddonsTitle'), { count }),
      expand: this.expand(),
      list: this.addons().map(({ Name, PriceOptionRange, MaxPerBooking }) => ({
        dt: PriceOptionRange ? `${Name}: ${PriceOptionRange}` : Name,
        dd: `${prefix} ${MaxPerBooking ?? ''}`,
      })),
    };
  });

  protected addonToggleClicked(expanded: boolean): void {
    if (expanded && !this.addons().length) void this.request.run();
  }

  private async getAddons(): Promise<UnitAddon[]> {
    const reply = await this.units.getAddons({
      Filter: {},
      ProjectId: this.shown.project().Id,
      UnitId: this.shown.unit().Id,
      Sort: {},
    });
    return answered(reply, 'Addons').Addons ?? [];
  }
}
