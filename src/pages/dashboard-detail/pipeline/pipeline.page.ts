import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ToastService } from '#core/feedback/toast.service';
import { indexList } from '#core/functions/lists';
import { refusalText } from '#core/functions/reply-codes';
import type { SortOption } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { SortChoice } from '#domain/dashboard-ui/detail/sort-choice';
import { DrillDowns } from '#domain/dashboard-ui/drill-downs';
import {
  NvLeadPipelineComponent,
  type PipelineTarget,
} from '#domain/dashboard-ui/lead-pipeline/lead-pipeline.component';
import { pipelineLink } from '#domain/dashboard/dashboard-links';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import type { LeadPipelineCard } from '#domain/dashboard/lead-figures';
import { FilterModel } from '#domain/leads/filter-model';
import { followLeads } from '#domain/leads/follow-leads';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { appendNewBy, PagedList } from '#shared/page/paged-list';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import { type AgentCards, agentCards, PAGE_SIZE } from './agent-cards';

const appendNewAgents = appendNewBy<LeadPipelineCard>(({ AgentId }) => AgentId);

/** Each agent's active leads of one project, by stage. Every count opens its leads. */
@Component({
  selector: 'app-pipeline',
  imports: [
    PAGE_FRAME,
    MoreCardsComponent,
    NvLeadPipelineComponent,
    NvWidgetLoadingComponent,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './pipeline.page.html',
  styleUrl: './pipeline.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PipelinePage {
  private readonly dashboard = inject(DashboardService);
  private readonly toasts = inject(ToastService);
  private readonly drillDowns = new DrillDowns();
  private readonly isDesktop = inject(Viewport).isDesktop;
  private readonly unassigned = signal<LeadPipelineCard | undefined>(undefined);

  protected readonly state = givenState(pipelineLink);
  protected readonly idleToolTip = inject(GlobalService).getAgeingLeadLimitMessage(
    inject(TranslationService).translate('mesg_TipIdleLeads'),
  );
  protected readonly sort = new SortChoice('ActiveLeadsPipeline');
  protected readonly cards = new PagedList<LeadPipelineCard, AgentCards>(
    (index) => this.fetchPage(index),
    {
      loader: true,
      merge: appendNewAgents,
      onLoaded: ({ unassigned }) => unassigned && this.unassigned.set(unassigned),
      onError: (error) => this.tellRefusal(error),
    },
  );
  /** All pages that are shown, read again after a change. */
  private readonly latest = load(() => this.fetchShownPages(), {
    onLoaded: (pages) => this.replace(pages),
  });
  /** On a wide screen the unassigned leads come before the agents. */
  protected readonly shown = computed(() => {
    const unassigned = this.isDesktop() && this.unassigned();
    return unassigned ? [unassigned, ...this.cards.shown()] : this.cards.shown();
  });

  constructor() {
    addBreadcrumb('lbl_AllActiveLeadsPipeline');
    this.getPipeLineData();
    followLeads(() => this.latest.refresh());
  }

  protected onSortChanged(option: SortOption): void {
    this.sort.selectedSort.set(option);
    this.getPipeLineData();
  }

  protected onLeadPipeLineClicked(count: PipelineTarget, { AgentId }: LeadPipelineCard): void {
    const agent = AgentId ? [AgentId] : undefined;
    this.drillDowns.openPipelineCount(count, { property: this.state.property, agent });
  }

  /** Starts over with the first page. */
  private getPipeLineData(): void {
    this.unassigned.set(undefined);
    this.cards.reset();
    this.latest.reset();
    void this.cards.reload();
  }

  private async fetchPage(PageIndex: number): Promise<AgentCards> {
    await this.sort.ready;
    const chosen = { Property: [this.state.property.Id], Agent: this.state.agent };
    const filter = new FilterModel().withSelected(chosen).getSelectedFilter();
    const reply = this.dashboard.getTeamActiveLeadsPipeline({
      Filter: { ...filter, PageIndex, PageSize: PAGE_SIZE },
      Sort: this.sort.selectedSort(),
    });
    return agentCards(await firstValueFrom(reply));
  }

  private fetchShownPages(): Promise<AgentCards[]> {
    const count = Math.max(Math.ceil(this.cards.shown().length / PAGE_SIZE), 1);
    return Promise.all(indexList(count).map((index) => this.fetchPage(index + 1)));
  }

  /** Replaces pages with their newer records; a page that has been added since stays. */
  private replace(pages: readonly AgentCards[]): void {
    const cards = pages.flatMap(({ items }) => items);
    this.unassigned.set(pages[0]?.unassigned);
    this.cards.update((existing) =>
      appendNewAgents(cards, existing.slice(pages.length * PAGE_SIZE)),
    );
  }

  private tellRefusal(error: unknown): void {
    const text = refusalText(error);
    if (text) void this.toasts.presentToast(text);
  }
}
