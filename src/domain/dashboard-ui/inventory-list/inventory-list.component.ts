import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { InventoryCardModel } from '#domain/dashboard/figures/inventory';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import { NvInventoryCardComponent } from '../inventory-card/inventory-card.component';

/** Inventory cards under a heading; on a wide screen two a row, in one box. */
@Component({
  selector: 'app-inventory-list',
  imports: [NvInventoryCardComponent, NvWidgetLoadingComponent],
  template: `
    <h2 class="nv-heading">{{ heading() }}</h2>
    @if (cards(); as cards) {
      <div class="cards">
        @for (card of cards; track $index) {
          <app-nv-inventory-card
            [data]="card.inventoryData"
            [extras]="card.extras"
            (itemClick)="itemClick.emit(card)"
          />
        }
      </div>
    } @else {
      <div class="placeholder">
        <app-nv-widget-loading
          [loading]="loading()"
          [error]="!loading()"
          (reload)="reload.emit()"
        />
      </div>
    }
  `,
  styleUrl: './inventory-list.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'heading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InventoryListComponent {
  /** Translated. */
  readonly heading = input.required<string>();
  /** Undefined while they load, and after a failure. */
  readonly cards = input.required<readonly InventoryCardModel[] | undefined>();
  readonly loading = input(false);
  readonly itemClick = output<InventoryCardModel>();
  readonly reload = output();
}
