import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FilterCategory } from '#core/constants/lead-codes';
import { answered } from '#core/functions/reply-codes';
import type { CustomMessage } from '#core/models/service-response';
import { dashboardLink, leadListLink } from '#core/navigation/links';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { FigureRowComponent } from '#domain/dashboard-ui/figure-row/figure-row.component';
import { LeadFilter } from '#domain/dashboard-ui/lead-filter';
import { unassignedLeadsLink } from '#domain/dashboard/dashboard-links';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { unassignedLeads } from '#domain/dashboard/figures/lead-counts';
import { worded } from '#domain/dashboard/figures/verdicts';
import type { UnassignedLeadsEntry } from '#domain/dashboard/lead-figures';
import { followLeads } from '#domain/leads/follow-leads';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { type Load, load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { NvFilterButtonComponent } from '#shared/ui/filter-button/filter-button.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

interface UnassignedLeads {
  rows?: readonly UnassignedLeadsEntry[];
  count?: number;
  /** What the service says when there are none. */
  message?: CustomMessage;
}

/** How many leads of each project have no agent. A row opens those leads. */
@Component({
  selector: 'app-unassigned-leads',
  imports: [
    PAGE_FRAME,
    FigureRowComponent,
    NvFilterButtonComponent,
    NvZeroStateComponent,
    ReloadOfferComponent,
  ],
  templateUrl: './unassigned-leads.page.html',
  styleUrl: './unassigned-leads.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnassignedLeadsPage {
  private readonly dashboard = inject(DashboardService);
  private readonly navigator = pageNavigator();

  protected readonly dashboardLink = dashboardLink;
  protected readonly filter = new LeadFilter([FilterCategory.PROJECT]);
  protected readonly leads: Load<UnassignedLeads> = load(() => this.getUnassignedLeads(), {
    loader: true,
  });
  protected readonly zeroState = computed(() => {
    const { count, message } = this.leads.value() ?? {};
    const isShown = this.leads.status() === 'resolved' && !count && message;
    return isShown ? worded({ titleIcon: 'owicon-street-view' }, message) : undefined;
  });

  constructor() {
    addBreadcrumb('lbl_AllUnassignedLeads');
    void this.filter.read({ Property: pageState(unassignedLeadsLink)()?.property });
    void this.leads.run();
    followLeads(() => this.leads.refresh());
  }

  protected gotoLeadsListing({ PropId }: UnassignedLeadsEntry): void {
    void this.navigator.open(leadListLink, { property: [PropId], unassigned: true });
  }

  protected async gotoFilterCategory(): Promise<void> {
    if (await this.filter.choose()) await this.leads.run();
  }

  /** A reply without the list leaves rows and count as they were. */
  private async getUnassignedLeads(): Promise<UnassignedLeads> {
    const query = { Filter: this.filter.selected() };
    const reply = answered(
      await firstValueFrom(this.dashboard.getUnassignedLeads(query)),
      'UnassignedLeads',
    );
    const listed = reply.UnassignedLeads ? unassignedLeads(reply) : this.leads.value();
    return { ...listed, message: reply.Error?.CustomMessage };
  }
}
