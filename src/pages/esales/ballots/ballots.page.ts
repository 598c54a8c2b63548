import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { merge } from 'rxjs';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import type { FilterChange, FilterItem, RequestFilter, SortOption } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { BallotCardsComponent } from '#domain/ballots/ballot-card/ballot-cards.component';
import { ballotFormLink, ballotSearchLink } from '#domain/ballots/ballot-links';
import { pagedBallots } from '#domain/ballots/ballot-pages';
import { BallotService } from '#domain/ballots/ballot.service';
import { projectListLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvSearchbarComponent } from '#shared/ui/searchbar/searchbar.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { clearedFilters } from '#shared/util/request-filter';
import { priorityFilter, statusFilters } from './ballot-filters';

/** The ballots of a project, sorted and filtered. */
@Component({
  selector: 'app-ballots',
  imports: [
    PAGE_FRAME,
    BallotCardsComponent,
    MoreCardsComponent,
    NvRefresherComponent,
    NvSearchbarComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SortFilterComponent,
  ],
  templateUrl: './ballots.page.html',
  styleUrl: './ballots.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotsPage {
  private readonly service = inject(BallotService);
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();
  private readonly projectId = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  private readonly content = viewChild.required(IonContent);

  private selectedSort?: SortOption;
  private readonly selectedFilter = signal<RequestFilter | undefined>(undefined);

  protected readonly project = pageProject();
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly sortData = signal<readonly SortOption[]>([]);
  protected readonly filterData = signal<FilterItem[]>([]);
  protected readonly list = pagedBallots(
    () => ({ PropertyId: this.projectId, Sort: this.selectedSort, Filter: this.selectedFilter() }),
    { loader: true },
  );
  /** Where buyers give no priorities, the cards show no units. */
  protected readonly ballots = computed(() =>
    this.project.record()?.BallotConfigJson?.EnableUnitPriority
      ? this.list.shown()
      : this.list.shown().map((ballot) => ({ ...ballot, BallotUnits: [] })),
  );
  protected readonly zeroState = computed((): ZeroStateData => {
    const isFiltered = !!this.selectedFilter();
    return {
      titleIcon: 'owicon-ticket',
      title: this.text(isFiltered ? 'mesg_NoBallotsFilter' : 'mesg_NoBallotAdded'),
      actionType: ZeroStateActionType.BUTTON,
      actionIcon: 'noicon',
      actionText: this.text(isFiltered ? 'lbl_ClearAllFilters' : 'btn_AddBallot'),
    };
  });

  constructor() {
    addBreadcrumb('Ballots');
    const bookings = inject(CommunicationService).onBookingChanged();
    reloadOnChange(merge(this.service.onRefreshBallots(), bookings), () => this.load('refresh'));
    // Not earlier: the filter bar emits only for lists after its first, and its output loads the ballots.
    afterNextRender(() => void this.start());
  }

  protected sortBy(option: SortOption): void {
    this.selectedSort = option;
    void this.load('reload');
  }

  protected filterBy(change: FilterChange | undefined): void {
    this.selectedFilter.set(change?.filterForApiFormatted);
    void this.load('reload');
  }

  protected refresh(pull: RefresherCustomEvent): void {
    void pull.target.complete();
    void this.load('refresh');
  }

  /** Clears the filters, which the bar then emits; without any, starts the first ballot. */
  protected onZeroStateClick(): void {
    if (this.selectedFilter()) this.filterData.update(clearedFilters);
    else this.addBallot();
  }

  protected addBallot(): void {
    void this.navigator.open(ballotFormLink, {});
  }

  protected search(): void {
    void this.navigator.open(ballotSearchLink, { propertyId: this.projectId });
  }

  private async start(): Promise<void> {
    const isNewlyLoaded = this.projects.isReloadRequired(this.projectId);
    if (!(await this.project.open(this.projectId))) return;
    if (isNewlyLoaded && !this.projects.isBallotApplicable())
      return void this.navigator.open(projectListLink, undefined, { replace: true });

    const choices = Promise.all([this.service.getSortOrder('Ballot'), this.filters()]);
    const [sorts = [], filters] = await this.loading.whileReading(choices, this.page);
    this.selectedSort = sorts.find(({ IsDefault }) => IsDefault) ?? sorts[0];
    this.sortData.set(sorts);
    this.filterData.set(filters);
  }

  private async filters(): Promise<FilterItem[]> {
    const translate = (key: string) => this.text(key);
    const config = this.project.record()?.BallotConfigJson;
    const first = this.projects.unitPriorityEnabled
      ? [priorityFilter(this.projects.maxPriorityPerUnit, translate)]
      : await this.projects.getUnitFiltersV2(['BallotEvent'], this.projectId);
    return [...first, ...statusFilters(config, translate)];
  }

  private async load(how: 'reload' | 'refresh'): Promise<void> {
    if (this.project.record() && (await this.list[how]())) await this.content().scrollToTop();
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
