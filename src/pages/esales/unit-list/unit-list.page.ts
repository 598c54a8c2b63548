import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import type { FilterChange, SortOption } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { PriceDisclaimerComponent } from '#domain/units/price-disclaimer.component';
import { UnitCardsComponent } from '#domain/units/unit-card/unit-cards.component';
import { unitListLink, unitSearchLink } from '#domain/units/unit-links';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvSearchbarComponent } from '#shared/ui/searchbar/searchbar.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { ListChoices } from './list-choices';
import { ListProject } from './list-project';
import { ListedUnits } from './listed-units';

/** The units of the selected project, by building. */
@Component({
  selector: 'app-unit-list',
  imports: [
    PAGE_FRAME,
    IonFooter,
    LoadFailureComponent,
    MoreCardsComponent,
    NvRefresherComponent,
    NvRegisterFooterComponent,
    NvScrollStyleDirective,
    NvSearchbarComponent,
    NvZeroStateComponent,
    PriceDisclaimerComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SortFilterComponent,
    UnitCardsComponent,
  ],
  providers: [ListChoices, ListedUnits, ListProject],
  templateUrl: './unit-list.page.html',
  styleUrl: './unit-list.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitListPage {
  private readonly source = inject(ListProject);
  private readonly statuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly state = pageState(unitListLink);
  private readonly content = viewChild.required(IonContent);

  protected readonly project = pageProject(inject(ProjectService).selectedProject);
  protected readonly choices = inject(ListChoices);
  protected readonly list = inject(ListedUnits);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly opening = load(() => this.open());
  protected readonly filters = load(
    (project: ProjectRecord) => this.source.loadUnitFilterSettings(project),
    {
      onLoaded: (project) => {
        this.project.change({ UnitFilterSettings: project.UnitFilterSettings });
        this.choices.offerFilters(project, this.preselection());
      },
    },
  );
  /** The filter values that the page was opened with. */
  protected readonly preselection = computed(() => this.state()?.filter);
  protected readonly perRelease = computed(() => !!this.settings()?.AllowSetNotRelease);
  /** There is no unit to sort or filter. */
  protected readonly zeroState = computed(() => this.list.isEmpty() && !this.list.isFiltered());
  protected readonly zeroStateData = computed((): ZeroStateData => {
    const titleIcon = 'owicon-total-units';
    if (this.zeroState()) return { titleIcon, title: this.translation.translate('lbl_NoUnitsYet') };
    return {
      titleIcon,
      title: this.translation.translate('lbl_NoFilteredUnitsYet'),
      actionType: ZeroStateActionType.BUTTON,
      actionText: this.translation.translate('lbl_ClearAllFilters'),
      actionIcon: 'noicon',
    };
  });

  private readonly settings = computed(() => this.project.record()?.SettingJsonObj?.[0]);

  constructor() {
    addBreadcrumb('lbl_UnitTitle');
    opensSeparately(unitListLink);
    void this.opening.run();
  }

  protected onUnitFilterChanged(change: FilterChange | undefined): void {
    // The bar also emits the filters that this page has passed to it.
    if (!change || change.ignoreChanges) return;
    this.choices.filterBy(change);
    void this.startOver();
  }

  protected onUnitSortChanged(option: SortOption): void {
    this.choices.sortBy(option);
    void this.startOver();
  }

  protected doRefresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    if (this.filters.failed()) void this.loadUnits({ loader: true });
    else void this.list.refresh();
  }

  /** Loads the filters, then the units. Without filters it would list sold units to a user who wants to see free ones. */
  protected async loadUnits({ loader }: { loader: boolean }): Promise<void> {
    const project = this.project.record();
    if (!project) return;
    const hasFilters = await this.filters.run(project);
    if (!hasFilters && this.preselection()) return;
    this.list.follow(project);
    await this.list.reload({ loader });
  }

  protected clearAllFilters(): void {
    this.choices.clearAllFilters();
    const UnitSortOptions = [...this.choices.sortData()];
    const [first, ...others] = this.project.record()?.SettingJsonObj ?? [];
    this.project.change({ SettingJsonObj: [{ ...first, UnitSortOptions }, ...others] });
    void this.startOver();
  }

  protected onClickUnitSearch(): void {
    void this.navigator.open(unitSearchLink);
  }

  private async startOver(): Promise<void> {
    // If it stayed scrolled to the end, a shorter list would immediately load page after page.
    void this.content().scrollToTop();
    await this.list.reload({ loader: true });
  }

  private async open(): Promise<void> {
    const selected = this.project.record();
    if (!selected) return;
    const isWhole = this.settings()?.UnitSortOptions || selected.isMarketplace;
    const project = isWhole
      ? selected
      : await this.source.loadPropertyDetail(this.state()?.propertyId ?? selected.Id);
    if (!project) return;
    this.project.select(project);
    this.choices.offerSort(project);
    await this.statuses.load();
    await this.loadUnits({ loader: false });
  }
}
