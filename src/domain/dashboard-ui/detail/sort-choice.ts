import { computed, inject, linkedSignal } from '@angular/core';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { load } from '#shared/page/load';

/** The stored sort orders of a list, and the chosen one. Create it in an injection context. */
export class SortChoice {
  private readonly dashboard = inject(DashboardService);
  private readonly stored = load((key: string) => this.dashboard.getSortOrder(key));

  readonly sortData = computed(() => this.stored.value() ?? []);
  /** Until the user picks one, the one that the sort bar shows. */
  readonly selectedSort = linkedSignal(
    () => this.sortData().find(({ IsDefault }) => IsDefault) ?? this.sortData().at(0),
  );
  /** Resolves once the orders are read, or can't be. The first request waits for it. */
  readonly ready: Promise<unknown>;

  constructor(listKey: string) {
    this.ready = this.stored.run(listKey);
  }
}
