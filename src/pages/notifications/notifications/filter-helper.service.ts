import { inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { ListType } from '#core/constants/list-codes';
import { Modals } from '#core/modals/modals';
import type { FilterModel } from '#domain/leads/filter-model';
import { FilterService } from '#domain/leads/filter.service';
import { FilterLeadsComponent } from '#domain/leads/filter/filter-leads.component';

/** Opens the lead filter for the notifications page, and emits what was applied. */
@Injectable({ providedIn: 'root' })
export class FilterHelperService {
  private readonly modals = inject(Modals);
  private readonly filters = inject(FilterService);
  private readonly applied = new Subject<FilterModel>();

  /** Each filter that is applied from now on. A page that opens later starts without one. */
  readonly onFilterApplied = this.applied.asObservable();

  /** Shows the filter modal, and resolves when it is on screen. */
  gotoFilterCategory(
    data: FilterModel,
    filterTypeProperty: ListType = ListType.MULTI,
    resetPropertyToAll = false,
  ): Promise<void> {
    const inputs = { data, filterTypeProperty, resetPropertyToAll };
    return this.modals.open(FilterLeadsComponent, inputs, (result) => {
      const model = this.filters.checkIfNOTEmpty(result);
      if (model) this.applied.next(model);
    });
  }
}
