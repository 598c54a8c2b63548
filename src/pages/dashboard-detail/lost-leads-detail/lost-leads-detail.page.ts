import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { DashboardTab } from '#core/constants/dashboard-codes';
import { answered } from '#core/functions/reply-codes';
import { TranslationService } from '#core/translation/translation.service';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { lostLeadsLink } from '#domain/dashboard/dashboard-links';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { followLeads } from '#domain/leads/follow-leads';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { type Load, load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '#shared/ui/tab-buttons/tab-buttons.component';
import { DrillDownBy, type LostLeads, lostLeads } from './lost-leads';

/** In which stages a project's leads were lost, and for which reasons. */
@Component({
  selector: 'app-lost-leads-detail',
  imports: [PAGE_FRAME, NvTabButtonsComponent, NvTeamProgressComponent, ReloadOfferComponent],
  templateUrl: './lost-leads-detail.page.html',
  styleUrl: '../../../domain/dashboard-ui/detail/detail-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LostLeadsDetailPage {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);
  private drillDownBy: DrillDownBy = DrillDownBy.STAGE;

  protected readonly state = givenState(lostLeadsLink);
  protected readonly tabData: readonly TabButton[] = [
    {
      key: DashboardTab.OVERVIEW,
      value: this.translation.translate('lbl_ByLeadsPipeline'),
      selected: true,
    },
    { key: DashboardTab.SALES, value: this.translation.translate('lbl_ByReasons') },
  ];
  protected readonly lost: Load<LostLeads | undefined> = load(
    () => this.loadSource(this.drillDownBy),
    { loader: true },
  );

  constructor() {
    addBreadcrumb('Lost Leads');
    void this.lost.run();
    followLeads(() => this.lost.refresh());
  }

  protected onTabChanged({ key }: TabButton): void {
    this.drillDownBy = key === DashboardTab.OVERVIEW ? DrillDownBy.STAGE : DrillDownBy.REASON;
    void this.lost.run();
  }

  /** A reply without the list changes nothing. */
  private async loadSource(by: DrillDownBy): Promise<LostLeads | undefined> {
    const { property, agent } = this.state;
    const Filter = { Property: [property.Id], Agent: agent, DrillDownBy: by };
    const reply = await firstValueFrom(this.dashboard.getLostLeads({ Filter }));
    const { LeadFunnelDrillDown } = answered(reply, 'LeadFunnelDrillDown');
    return LeadFunnelDrillDown ? lostLeads(LeadFunnelDrillDown, by) : this.lost.value();
  }
}
