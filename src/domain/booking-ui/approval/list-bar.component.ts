import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { FilterChange, SortOption } from '#core/models/filter';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { NvSearchbarComponent } from '#shared/ui/searchbar/searchbar.component';
import type { ListChoices } from './list-choices';

/** Sorts and filters a list of approvals or transactions. On a wide screen it leads to the search too. */
@Component({
  selector: 'app-booking-list-bar',
  imports: [NvSearchbarComponent, SortFilterComponent, TranslatePipe],
  template: `
    <app-sort-filter
      filterSupplied
      class="nv-grow"
      [padding]="false"
      [sortData]="choices().sortData()"
      [filterData]="choices().filterData()"
      [filterApplied]="choices().filterApplied()"
      (sortChanged)="onSortChanged($event)"
      (filterChanged)="onFilterChanged($event)"
    />
    <app-nv-searchbar
      [searchLabel]="'lbl_SearchByUnitName' | translate"
      (searchClick)="searchClick.emit()"
    />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      background: var(--nv-paper);
      box-shadow: inset 0 1px 0 var(--nv-line);
    }

    @media (min-width: 959px) {
      :host {
        gap: var(--nv-4);
        padding: 0 var(--nv-side) var(--nv-2);
        background: var(--nv-ground);
        box-shadow: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingListBarComponent {
  readonly choices = input.required<ListChoices>();
  /** The user has chosen another order or filter. */
  readonly changed = output();
  readonly searchClick = output();

  protected onSortChanged(option: SortOption): void {
    this.choices().sortBy(option);
    this.changed.emit();
  }

  protected onFilterChanged(change: FilterChange | undefined): void {
    // The bar also emits the filters that were passed in.
    if (!change || change.ignoreChanges) return;
    this.choices().filterBy(change);
    this.changed.emit();
  }
}
