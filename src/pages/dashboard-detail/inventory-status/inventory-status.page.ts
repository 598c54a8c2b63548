import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { SortDirection } from '#core/constants/list-codes';
import { CommunicationService } from '#core/events/communication.service';
import type { SortOption } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import { InventoryListComponent } from '#domain/dashboard-ui/inventory-list/inventory-list.component';
import { LegendPanelComponent } from '#domain/dashboard-ui/legend-panel/legend-panel.component';
import { inventoryDetailLink, inventoryStatusLink } from '#domain/dashboard/dashboard-links';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { inventory, type InventoryCardModel } from '#domain/dashboard/figures/inventory';
import { WidgetState } from '#domain/dashboard/widget-state';
import { FilterModel } from '#domain/leads/filter-model';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { reloadOnChange } from '#shared/page/while-shown';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';

/** The units of every project, by status. */
@Component({
  selector: 'app-inventory-status',
  imports: [
    PAGE_FRAME,
    InventoryListComponent,
    LegendPanelComponent,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './inventory-status.page.html',
  styleUrl: './inventory-status.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InventoryStatusPage {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly filterData = new FilterModel().withSelected({
    Property: pageState(inventoryStatusLink)()?.property ?? [],
  });

  protected readonly sortData = [
    this.sortOption('lbl_MostAvailable', SortDirection.ASCENDING),
    this.sortOption('lbl_LeastAvailable', SortDirection.DESCENDING),
  ];
  protected readonly inventoryObj = new WidgetState({
    request: () =>
      this.dashboard.getInventoryStatus({ Filter: this.filterData.getSelectedFilter() }),
    read: inventory,
  });
  /** The service's own order, which has the most available first, or its reverse. */
  private readonly order = signal<SortDirection>(SortDirection.ASCENDING);
  protected readonly cards = computed(() => {
    const cards = this.inventoryObj.data()?.cards;
    return this.order() === SortDirection.DESCENDING ? cards?.slice().reverse() : cards;
  });

  constructor() {
    addBreadcrumb('lbl_ProjectInventoryStatus');
    reloadOnChange(inject(CommunicationService).onAvailabilityChanged(), () =>
      this.inventoryObj.refresh(),
    );
    this.inventoryObj.run();
  }

  protected onSortChanged({ Order }: SortOption): void {
    this.order.set(Order);
  }

  protected onInventoryCardClick({ extras }: InventoryCardModel): void {
    void this.navigator.open(inventoryDetailLink.at({ id: extras.GroupId }));
  }

  private sortOption(key: string, Order: SortDirection): SortOption {
    const IsDefault = Order === SortDirection.ASCENDING;
    return { Name: this.translation.translate(key), Field: 1, Order, IsDefault };
  }
}
