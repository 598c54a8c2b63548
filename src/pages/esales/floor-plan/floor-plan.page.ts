import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { FilterChange, FilterItem, SortOption } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import {
  availableUnitsOf,
  type FloorPlanRecord,
} from '#domain/projects/floor-plan/floor-plan-record';
import { FloorPlanComponent } from '#domain/projects/floor-plan/floor-plan.component';
import { isHidden, sectionCheck } from '#domain/projects/hidden-sections';
import { floorPlanCompareLink, floorPlansLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { unitListLink } from '#domain/units/unit-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { clearedFilters } from '#shared/util/request-filter';
import { CompareTrayComponent } from './compare-tray/compare-tray.component';
import { Comparison } from './comparison';
import { groupPlans, plansOf, preselected } from './floor-plan-groups';
import { type FloorPlanReply, FloorPlanService } from './floor-plan.service';

const SORT_KEY = 'FloorPlan';
const FILTER_KEYS = ['UnitType', 'Area', 'Bedrooms', 'Bathrooms', 'ShowOnlyAvailableUnit'];

/** The floor plans of a project by unit type, two of which can be compared. */
@Component({
  selector: 'app-floor-plan-page',
  imports: [
    PAGE_FRAME,
    CompareTrayComponent,
    FloorPlanComponent,
    IonFooter,
    LoadFailureComponent,
    MoreCardsComponent,
    NvRefresherComponent,
    NvRegisterFooterComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './floor-plan.page.html',
  styleUrl: './floor-plan.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloorPlanPage {
  private readonly notifications = inject(NotificationService);
  private readonly projects = inject(ProjectService);
  private readonly service = inject(FloorPlanService);
  private readonly translation = inject(TranslationService);
  private readonly projectId = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  private readonly navigator = pageNavigator();
  private readonly mayShow = sectionCheck('HideFP');
  private readonly state = pageState(floorPlansLink);
  private readonly content = viewChild.required(IonContent);

  protected readonly project = pageProject();
  protected readonly sortData = signal<readonly SortOption[]>([]);
  protected readonly filterData = signal<FilterItem[]>([]);
  private selectedSort?: SortOption;
  private readonly selectedFilter = signal<FilterChange['filterForApiFormatted']>(undefined);

  private readonly reply = load<FloorPlanReply, [{ loader: boolean }]>(() => this.getFloorPlans(), {
    loader: ({ loader }) => loader,
    onError: () =>
      this.notifications.showError(this.translation.translate('lbl_ErrorLoadFloorPlan')),
  });
  private readonly hideUnitListLink = computed(() => isHidden(this.project.record(), 'HideUnits'));
  private readonly listed = computed(() => plansOf(this.reply.value(), this.hideUnitListLink()));

  protected readonly comparison = new Comparison(this.listed);
  protected readonly pager = new CardPager(this.listed);
  protected readonly floorPlans = computed(() =>
    groupPlans(this.comparison.plans(), this.pager.shown().length),
  );
  /** The group with the last card drawn: more cards are requested there, not after the empty headings. */
  protected readonly lastDrawn = computed(() =>
    this.floorPlans()
      .filter(({ floorplans }) => floorplans.length)
      .at(-1),
  );
  /** There is nothing to show yet, and the request for it has failed. */
  protected readonly failed = computed(() => this.reply.failed() && !this.reply.hasValue());
  protected readonly zeroStateFloorPlan = computed(() => this.zeroState(this.reply.value()));

  constructor() {
    addBreadcrumb('lbl_FloorPlans');
    reloadOnChange(inject(CommunicationService).onAvailabilityChanged(), () =>
      this.reload({ loader: false }),
    );
    // The filter bar must exist first: it emits only for lists that follow its first one.
    afterNextRender(() => {
      this.pager.follow(this.content());
      this.open().catch(() => this.notifications.showGenericError());
    });
  }

  protected onSortChanged(sort: SortOption): void {
    this.selectedSort = sort;
    this.reload();
  }

  /** The bar's first report starts the first load. */
  protected onFilterChanged(change: FilterChange | undefined): void {
    this.selectedFilter.set(change?.filterForApiFormatted);
    this.reload();
  }

  protected clearAllFilters(): void {
    this.filterData.update(clearedFilters);
  }

  protected refreshPage(event: RefresherCustomEvent): void {
    this.reload();
    void event.target.complete();
  }

  protected async compare(): Promise<void> {
    const selectedFloorPlans = this.comparison.selectedFloorPlans();
    if (await this.navigator.open(floorPlanCompareLink, { selectedFloorPlans }))
      this.comparison.clear();
  }

  protected showUnits(plan: FloorPlanRecord): void {
    void this.navigator.open(unitListLink, { filter: availableUnitsOf(plan) });
  }

  private async open(): Promise<void> {
    if (!(await this.project.open(this.projectId))) return;
    if (!this.mayShow(this.project.record())) return;
    const [sorts, filters] = await Promise.all([
      this.service.getSortOrder(SORT_KEY),
      this.projects.getUnitFilters(FILTER_KEYS),
    ]);
    this.sortData.set(sorts ?? []);
    this.selectedSort = sorts?.find((sort) => sort.IsDefault) ?? sorts?.[0];
    this.filterData.set(preselected(filters, this.state()?.filter));
  }

  protected reload({ loader } = { loader: true }): void {
    if (this.project.record()) void this.reply.run({ loader });
  }

  private async getFloorPlans(): Promise<FloorPlanReply> {
    const project = this.project.record();
    const reply = await this.service.getFloorPlans({
      PropertyId: project?.Id,
      IsMarketplace: project?.isMarketplace,
      Sort: this.selectedSort,
      Filter: this.selectedFilter(),
    });
    return answered(reply, 'FloorPlans');
  }

  private zeroState(reply: FloorPlanReply | undefined): ZeroStateData | undefined {
    if (!hasCode(reply, ResponseCode.ZERO_STATE)) return undefined;
    return {
      titleIcon: 'owicon-floorplan',
      body: reply.Message,
      actionType: this.selectedFilter() ? ZeroStateActionType.BUTTON : 0,
      actionText: this.translation.translate('lbl_ClearAllFilters'),
      actionIcon: 'noicon',
    };
  }
}
