import { computed, inject, Injectable, signal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { hasCode, RefusedError } from '#core/functions/reply-codes';
import type { PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { LeadService } from '#domain/leads/lead.service';
import { load } from '#shared/page/load';
import { OpenLead } from './open-lead';

/** How many calls, messages and tasks the lead has had in a period. */
@Injectable()
export class Productivity {
  private readonly open = inject(OpenLead);
  private readonly leads = inject(LeadService);
  private readonly dashboard = inject(DashboardService);
  private readonly chosen = signal<PeriodOption | undefined>(undefined);
  private readonly offered = load(() => this.dashboard.getPeriodRange(), {
    onLoaded: ([first]) => this.showPeriod(first),
  });
  private readonly reply = load((period?: PeriodOption) => this.fetch(period), { loader: true });

  readonly periods = computed(() => this.offered.value() ?? []);
  readonly period = this.chosen.asReadonly();
  readonly figures = this.reply.value;
  /** Those of the chosen period couldn't be loaded. `figures` may still be another period's. */
  readonly failed = this.reply.lastFailed;
  /** What the service says when nothing was done in the period. */
  readonly emptyMessage = computed(() => {
    const error = this.figures()?.Error;
    return hasCode(error, ResponseCode.ZERO_STATE) ? (error.CustomMessage ?? {}) : undefined;
  });

  /** Starts again with the first period. */
  reload(): void {
    void this.offered.run();
  }

  showPeriod(period: PeriodOption | undefined): void {
    this.chosen.set(period);
    void this.reply.run(period);
  }

  retry(): void {
    void this.reply.retry();
  }

  private async fetch(period: PeriodOption | undefined) {
    const reply = await this.leads.getProductivityInfo({
      FilterByDynamicRange: false,
      DateRange: period?.Value,
      StartDate: null,
      EndDate: null,
      FilterAgentId: null,
      BuyerId: this.open.id,
    });
    // A lead without any activity has an error of its own, and its figures are 0.
    if (reply.Error && !hasCode(reply.Error, ResponseCode.ZERO_STATE))
      throw new RefusedError(reply);
    return reply;
  }
}
