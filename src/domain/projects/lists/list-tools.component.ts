import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import type { FilterChange, FilterItem, SortOption } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { NvSearchbarComponent } from '#shared/ui/searchbar/searchbar.component';

/**
 * The tools above the cards of a project list: sorting, filtering, and the link to the search. Hide it where it isn't
 * wanted, but leave it in the page: the filter bar's output loads the list.
 */
@Component({
  selector: 'app-list-tools',
  imports: [NvSearchbarComponent, SortFilterComponent],
  template: `
    <app-sort-filter
      filterSupplied
      [chipsStyle]="!isDesktop()"
      [padding]="false"
      [sortData]="sortData()"
      [filterData]="filterData()"
      (sortChanged)="sortChanged.emit($event)"
      (filterChanged)="filterChanged.emit($event)"
    />
    <app-nv-searchbar (searchClick)="searchClick.emit()" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--nv-4);
      margin: var(--nv-1) 0;
    }

    :host(.unused) {
      visibility: hidden;
    }
  `,
  host: { '[class.unused]': 'unused()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListToolsComponent {
  readonly sortData = input.required<readonly SortOption[]>();
  readonly filterData = input.required<FilterItem[]>();
  /** There is nothing to sort: the tools can't be seen, but keep their place. */
  readonly unused = input(false);

  readonly sortChanged = output<SortOption>();
  readonly filterChanged = output<FilterChange | undefined>();
  readonly searchClick = output();

  protected readonly isDesktop = inject(Viewport).isDesktop;
}
