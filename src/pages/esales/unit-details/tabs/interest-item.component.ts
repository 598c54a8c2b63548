import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { MenuOption } from '#core/models/menu-option';
import type { UnitInterestEntry } from '#domain/units/records/interest-records';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';

/** The card of a buyer who wants the unit. Its content follows the rank; an `ion-button` goes to the bottom. */
@Component({
  selector: 'app-nv-unitinterest-list-item',
  imports: [NvEllipsisMenuComponent],
  template: `
    <button type="button" class="nv-card-button" (click)="opened.emit()">
      {{ data().BuyerName }}
    </button>
    <p class="rank">
      <b>{{ rank() }}</b>
      <ng-content />
    </p>
    <p class="nv-small nv-quiet">{{ data().AgentName }} · {{ data().CreateDateTimeFormatted }}</p>
    <ng-content select="ion-button" />
    @if (ellipsisItems().length) {
      <app-nv-ellipsis-menu [data]="ellipsisItems()" (changed)="chosen.emit($event.value)" />
    }
  `,
  styleUrl: './interest-item.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvUnitinterestListItemComponent {
  readonly data = input.required<Omit<UnitInterestEntry, 'UnitInterestId'>>();
  /** The unit's rank for this buyer, or the buyer's rank for the unit. */
  readonly rank = input<string>();
  readonly ellipsisItems = input<readonly MenuOption[]>([]);

  /** The card was tapped beside its menu and button. */
  readonly opened = output();
  /** The value of the menu's chosen entry. */
  readonly chosen = output<number>();
}
