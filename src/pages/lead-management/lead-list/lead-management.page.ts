import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { LeadAction } from '#core/constants/lead-codes';
import { ABOVE_FAB } from '#core/feedback/toast.service';
import { Modals } from '#core/modals/modals';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import { leadDetailLink } from '#core/navigation/links';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { leadActions } from '#domain/leads/actions/lead-actions';
import type { FilterChip } from '#domain/leads/filter-model';
import { FilterService } from '#domain/leads/filter.service';
import { FilterLeadsComponent } from '#domain/leads/filter/filter-leads.component';
import { followLeads } from '#domain/leads/follow-leads';
import type { LeadCardAction } from '#domain/leads/lead-card/lead-list-item.component';
import { leadFormLink, leadSearchLink } from '#domain/leads/lead-links';
import { LeadService } from '#domain/leads/lead.service';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { withoutOfferBubbleWhile } from '#shared/page/offer-bubble';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { whileShown } from '#shared/page/while-shown';
import { MenuService } from '#shared/services/menu.service';
import { PopoverComponent } from '#shared/ui/list-popover/popover.component';
import { NvQuickFilterComponent } from '#shared/ui/quick-filter/quick-filter.component';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { BoardSettingsComponent } from './board/board-settings.component';
import { PipelineBoard } from './board/pipeline-board';
import { PipelineBoardComponent } from './board/pipeline-board.component';
import { StageMoves } from './board/stage-moves';
import { LeadGroupsComponent } from './groups/lead-groups.component';
import { LeadFilters } from './lead-filters';
import { LeadSort } from './lead-sort';
import { LeadViews } from './lead-views';
import { ListedLeads } from './listed-leads';
import { NvNewLeadsComponent } from './offer/new-leads.component';
import { OfferedLead } from './offer/offered-lead';
import { openingState } from './opening-state';
import { SelectedLeads } from './selected-leads';
import { viewSheet } from './view-sheet';

/** The leads that the user may see, as a list or as a board with a lane for each stage. */
@Component({
  selector: 'app-lead-management',
  imports: [
    PAGE_FRAME,
    IonButtons,
    IonMenuButton,
    LeadGroupsComponent,
    NvNewLeadsComponent,
    NvQuickFilterComponent,
    NvRefresherComponent,
    NvScrollStyleDirective,
    PipelineBoardComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './lead-management.page.html',
  styleUrl: './lead-management.page.scss',
  providers: [LeadFilters, LeadSort, LeadViews, ListedLeads, PipelineBoard],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadManagementPage {
  private readonly filterService = inject(FilterService);
  private readonly menus = inject(MenuService);
  private readonly modals = inject(Modals);
  private readonly router = inject(Router);
  private readonly navigator = pageNavigator();
  private readonly content = viewChild.required(IonContent);
  private readonly lanes = viewChild(PipelineBoardComponent);
  private readonly extras = openingState((state) => {
    if (!state) this.showMenu.set(true);
    // The same again changes nothing: a notice's filter comes twice, and the user's own filter stays.
    if (state === this.filters.preFilter()) return;
    // Otherwise an action would affect leads that no longer show their ticks.
    this.selection.closeSelectMultiple();
    void this.views.applyPreFilter(state);
  });

  private readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  protected readonly leadService = inject(LeadService);
  protected readonly views = inject(LeadViews);
  protected readonly filters = inject(LeadFilters);
  protected readonly order = inject(LeadSort);
  protected readonly board = inject(PipelineBoard);
  protected readonly selection = new SelectedLeads();
  protected readonly offered = new OfferedLead((id) =>
    this.navigator.open(leadDetailLink.at({ id })),
  );
  protected readonly chooseView = viewSheet();
  private readonly actions = leadActions({
    showLead: (lead) => this.views.showLead(lead),
    onSubmitted: () => this.selection.closeSelectMultiple(),
    onDeleteRefused: () => this.views.refresh(),
    toastClass: ABOVE_FAB,
  });
  protected readonly moves = new StageMoves(this.actions);

  /** Opened without a pre-filter, the page has the menu button instead of Back. */
  protected readonly showMenu = signal(!this.extras);
  protected readonly listView = computed(() => this.views.view() === 'list');
  /** Only the list moves the header by scrolling, and not while leads are selected. */
  protected readonly fixedHeader = computed(() => {
    if (!this.listView()) return this.board.showHeader() ? 'shown' : 'hidden';
    return this.selection.selectMultiple() ? 'shown' : undefined;
  });

  constructor() {
    addBreadcrumb('lbl_Leads');
    withoutOfferBubbleWhile(this.selection.selectMultiple);
    this.leadService.createGA(LeadAnalyticsEvent.VIEW_LEAD, this.router.url);
    this.views.start(this.extras);
    // Not animated: during the animation the end of the new, shorter list would be in view and load further pages.
    inject(ListedLeads)
      .replaced.pipe(takeUntilDestroyed())
      .subscribe(() => void this.content().scrollToTop());
    followLeads((leadIds) => this.reload(leadIds));
    onNewDay(() => this.reload([]));
    whileShown(() => () => this.lanes()?.cancelTouch());
  }

  protected doRefresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.views.refresh();
  }

  protected sortBy(option: SortOption): void {
    this.order.choose(option);
    this.views.getLeadList();
  }

  protected selectedQuickFilters(chip: FilterChip): void {
    if (this.filters.selectQuickFilter(chip)) this.views.getLeadList();
  }

  protected async onClickFilter(): Promise<void> {
    const page = this.router.url;
    const data = await this.filters.whenLoaded();
    if (!data || page !== this.router.url) return;
    this.leadService.createGA(LeadAnalyticsEvent.VIEW_FILTER, this.router.url);
    const result = await this.modals.ask(FilterLeadsComponent, { data });
    const applied = this.filterService.checkIfNOTEmpty(result);
    if (!applied) return;
    this.filters.take(applied);
    this.views.getLeadList();
  }

  /** Carries out what was chosen on a card. */
  protected updatelead({ lead, type }: LeadCardAction): void {
    if (type === LeadAction.DELETE_LEAD) this.leadService.createGA(type, this.router.url);
    void this.actions.run(type, [lead]);
  }

  /** Offers to select several leads. */
  protected async onClickMore(event: Event): Promise<void> {
    if (await this.menus.open(PopoverComponent, { type: 'miltiSelect' }, event))
      this.selection.start();
  }

  /** Offers the actions on the selected leads. */
  protected async openMoveLeads(event: Event): Promise<void> {
    const menu = { type: 'moveMultiSelect' };
    const action = await this.menus.open<LeadAction>(PopoverComponent, menu, event);
    const leads = this.selection.selectedLeads();
    if (action && leads.length) await this.actions.run(action, leads);
  }

  protected onClickSearch(): void {
    void this.navigator.open(leadSearchLink);
  }

  protected onCreateLead(): void {
    const data = { AgentId: this.globals.UserProfile?.Id ?? '' };
    void this.navigator.open(leadFormLink, { type: 'create', data });
  }

  protected showConfig(): void {
    const options = { styleClass: 'board-settings', backdropDismiss: true };
    void this.modals.ask(BoardSettingsComponent, { hotSpots: this.board.hotSpots }, options);
  }

  /** Loads these leads again, or all when there are none. */
  private reload(leadIds: readonly Id[]): void {
    // An action on several would send the old records of the ticked leads.
    this.selection.closeSelectMultiple();
    this.views.reloadLeads(leadIds);
  }
}
