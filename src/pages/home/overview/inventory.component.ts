import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvInventoryCardComponent } from '#domain/dashboard-ui/inventory-card/inventory-card.component';
import { NvInventoryLegendComponent } from '#domain/dashboard-ui/inventory-legend/inventory-legend.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { HomeLinks } from '../home-links';
import { SectionComponent } from '../section/section.component';
import { OverviewWidgets } from './overview-widgets';
import { Tips } from './tips';

/** The units of the first projects, by status. */
@Component({
  selector: 'app-home-inventory',
  imports: [
    InfoMessageComponent,
    NvInventoryCardComponent,
    NvInventoryLegendComponent,
    NvZeroStateComponent,
    PlaceholderComponent,
    SectionComponent,
    TranslatePipe,
  ],
  templateUrl: './inventory.component.html',
  styleUrl: './inventory.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InventoryComponent {
  protected readonly widgets = inject(OverviewWidgets);
  protected readonly links = inject(HomeLinks);
  protected readonly tip = inject(Tips).inventory;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly noInventory: ZeroStateData = {
    titleIcon: 'owicon-newproject',
    title: 'Project information not available yet',
  };
}
