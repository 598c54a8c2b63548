import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import type { SalesScope } from './sales-scope';

/** The filter button in the toolbar of a sales page. It is absent while there is nothing to filter by. */
@Component({
  selector: 'app-sales-filter',
  imports: [SortFilterComponent],
  template: `
    @let choices = scope().filterDataOut();
    <app-sort-filter
      filterOnly
      filterSupplied
      [filterData]="choices.filterItems"
      [filterApplied]="choices.filterForApi.length"
      (filterChanged)="scope().onFilterChanged($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesFilterComponent {
  /** Provides the filters, and gets what the user applies. */
  readonly scope = input.required<SalesScope>();
}
