import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { withCount } from '#core/functions/texts';
import { TranslationService } from '#core/translation/translation.service';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { SalesToggleComponent } from '#domain/dashboard-ui/sales/sales-toggle.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { salesRankingLink } from '#domain/dashboard/dashboard-links';
import type { SalesGroupId } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import type { Ranking } from '#domain/dashboard/figures/rankings';
import { SALES_BREAKDOWNS } from '#domain/dashboard/sales-breakdowns';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { reloadOnChange } from '#shared/page/while-shown';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';

/** Every row of one of a project's sales rankings. */
@Component({
  selector: 'app-sales-project-detail',
  imports: [
    PAGE_FRAME,
    NvTeamProgressComponent,
    ReloadOfferComponent,
    SalesToggleComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './sales-project-detail.page.html',
  styleUrl: './sales-project-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesProjectDetailPage {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);

  protected readonly state = givenState(salesRankingLink);
  protected readonly breakdown = SALES_BREAKDOWNS[this.state.type];
  protected readonly groupId = signal(this.state.groupId);
  /** The last ranking that had rows. */
  protected readonly shown = signal<Ranking | undefined>(undefined);
  protected readonly cardTitle = computed(() =>
    withCount(this.translation.translate(this.breakdown.titleKey), this.shown()?.count),
  );
  protected readonly ranking = load(() => this.fetchRanking(), {
    loader: true,
    onLoaded: (ranking) => ranking.rows.length && this.shown.set(ranking),
  });

  constructor() {
    addBreadcrumb(this.state.project.text);
    void this.ranking.run();
    reloadOnChange(inject(CommunicationService).onBookingChanged(), () => this.ranking.refresh());
  }

  protected onSalesToggle(groupId: SalesGroupId): void {
    this.groupId.set(groupId);
    void this.ranking.run();
  }

  private async fetchRanking(): Promise<Ranking> {
    const { project, period } = this.state;
    const reply = await this.dashboard[this.breakdown.request]({
      Filter: { Property: [project.value], Period: period?.Value, PageSize: -1 },
      GroupId: this.groupId(),
      SingleProjectView: true,
    });
    return this.breakdown.read(reply);
  }
}
