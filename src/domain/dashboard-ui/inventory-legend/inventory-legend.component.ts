import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { type InventoryCard, statusLegend } from '#domain/dashboard/figures/status-legend';

/** Names the colours of the unit statuses on a page's inventory cards. */
@Component({
  selector: 'app-nv-inventory-legend',
  imports: [TranslatePipe],
  template: `
    @if (header()) {
      <h3>{{ 'lbl_UnitStatusLegend' | translate }}</h3>
    }
    <ul class="dots">
      @for (entry of entries(); track $index) {
        <li [style.--status]="entry.Color">{{ entry.StatusText }}</li>
      }
    </ul>
  `,
  styleUrl: './inventory-legend.component.scss',
  host: { '[class.box]': 'box()', '[hidden]': '!entries().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvInventoryLegendComponent {
  readonly data = input<readonly InventoryCard[] | null>();
  /** A card of its own; otherwise a plain line. */
  readonly box = input(true);
  readonly header = input(true);

  protected readonly entries = computed(() => statusLegend(this.data()));
}
