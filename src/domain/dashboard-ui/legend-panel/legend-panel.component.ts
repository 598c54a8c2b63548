import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { type InventoryCard, statusLegend } from '#domain/dashboard/figures/status-legend';
import { DrawerComponent } from '#shared/ui/drawer/drawer.component';

/**
 * The drawer that names the colours on a page's inventory cards. It must be a direct child of the page's <ion-content>.
 */
@Component({
  selector: 'app-legend-panel',
  imports: [DrawerComponent, TranslatePipe],
  template: `
    <app-drawer [label]="'lbl_UnitStatusLegend' | translate">
      <h2 drawerHead>{{ 'lbl_UnitStatusLegend' | translate }}</h2>
      <ul class="dots">
        @for (entry of unitStatusArray(); track $index) {
          <li [style.--status]="entry.Color">{{ entry.StatusText }}</li>
        }
      </ul>
    </app-drawer>
  `,
  styleUrl: './legend-panel.component.scss',
  host: { slot: 'fixed', '[hidden]': '!cards().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LegendPanelComponent {
  /** Without any the panel is hidden. */
  readonly cards = input.required<readonly InventoryCard[]>();

  protected readonly unitStatusArray = computed(() => statusLegend(this.cards()));
}
