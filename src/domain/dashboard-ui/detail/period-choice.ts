import { computed, inject, linkedSignal } from '@angular/core';
import type { PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { load } from '#shared/page/load';

/** The periods that a page's picker offers, and the chosen one. Create it in an injection context. */
export class PeriodChoice {
  private readonly dashboard = inject(DashboardService);
  private readonly stored = load(() => this.dashboard.getPeriodRange());

  readonly periodData = computed(() => this.stored.value() ?? []);
  /** The one that the page was opened with, until the user picks another. */
  readonly selectedPeriod = linkedSignal(
    () => this.given ?? (this.options.firstByDefault ? this.periodData().at(0) : undefined),
  );
  /** Resolves once the periods are read, or can't be. */
  readonly ready = this.stored.run();

  /** @param options `firstByDefault` chooses the first period when none is given. */
  constructor(
    private readonly given: PeriodOption | undefined,
    private readonly options: { firstByDefault?: boolean } = {},
  ) {}
}
