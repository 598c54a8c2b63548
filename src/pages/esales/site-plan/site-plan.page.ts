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
import { ListType } from '#core/constants/list-codes';
import { ShareKind } from '#core/constants/share-codes';
import { sameId } from '#core/functions/ids';
import type { FilterItem } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { MenuOption } from '#core/models/menu-option';
import { Device } from '#core/platform/device';
import { Viewport } from '#core/platform/viewport';
import { Sharing } from '#core/sharing/sharing';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { sectionCheck } from '#domain/projects/hidden-sections';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import type { SitePlanEntry } from '#domain/units/plan-list';
import { PLAN_FILTER_KEYS, projectPlans } from '#domain/units/project-plans';
import { sitePlanLink, unitDetailsLink } from '#domain/units/unit-links';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { isCovered, whileShown } from '#shared/page/while-shown';
import { NvHeaderDropdownComponent } from '#shared/pickers/header-dropdown/header-dropdown.component';
import { NvBackButtonComponent } from '#shared/ui/back-button/back-button.component';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { CanvasMapComponent } from './canvas-map/canvas-map.component';
import type { MapItemSelection } from './canvas-map/hit-test';
import { planOptions } from './plan-choices';
import { PlanDrawerComponent } from './plan-drawer.component';
import { PlanLoader } from './plan-loader';
import { hasUnits } from './plan-marks';

/** A plan of a project's site as a map, on which each unit has the colour of its present status. */
@Component({
  selector: 'app-site-plan',
  imports: [
    CanvasMapComponent,
    LoadFailureComponent,
    NvBackButtonComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvHeaderDropdownComponent,
    PlanDrawerComponent,
    SortFilterComponent,
    TranslatePipe,
  ],
  templateUrl: './site-plan.page.html',
  styleUrl: './site-plan.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SitePlanPage {
  private readonly addresses = inject(SharedAddresses);
  private readonly device = inject(Device);
  private readonly projects = inject(ProjectService);
  private readonly sharing = inject(Sharing);
  private readonly statuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);
  private readonly params = inject(ActivatedRoute).snapshot.paramMap;
  private readonly state = pageState(sitePlanLink);
  private readonly navigator = pageNavigator();
  private readonly mayShow = sectionCheck('HideSP');
  private readonly map = viewChild.required(CanvasMapComponent);
  private readonly siteplans = signal<readonly SitePlanEntry[]>([]);
  /** The plan that the page was opened with; the list may lack it. */
  private readonly firstPlan = signal<Partial<SitePlanEntry> | undefined>(undefined);

  protected readonly ListType = ListType;
  protected readonly project = pageProject();
  protected readonly planList = projectPlans();
  protected readonly loader = new PlanLoader();
  protected readonly isCovered = isCovered();
  protected readonly isDesktop = inject(Viewport).isDesktop;
  /** The phone's bar over the map; a tap on an empty part of the map hides it. */
  protected readonly showHeader = signal(true);
  protected readonly selectedSiteplan = computed(
    () => this.siteplans().find(({ Id }) => sameId(Id, this.loader.planId())) ?? this.firstPlan(),
  );
  protected readonly siteplanOptions = computed(() =>
    planOptions(this.siteplans(), this.loader.planId()),
  );
  protected readonly hasUnits = computed(() => hasUnits(this.loader.plan()));
  protected readonly hasSelector = computed(() =>
    this.siteplanOptions().some((plan) => plan.checked),
  );
  protected readonly filterData = signal<FilterItem[]>([]);
  protected readonly ellipsisItems = signal<readonly MenuOption[]>([]);

  constructor() {
    addBreadcrumb('lbl_SitePlan', () => this.selectedSiteplan()?.Name);
    drawsOwnBreadcrumbs();
    whileShown(() => this.showHeader.set(true));
    // Not earlier: the filter bar emits only for lists after its first, and its output loads the plan.
    afterNextRender(() => void this.start());
  }

  /** On a phone, choosing the plan on show changes nothing; on wide screens it is reloaded. */
  protected choosePlan(id: Id): void {
    if (this.isDesktop() || !sameId(id, this.selectedSiteplan()?.Id)) void this.showPlan(id);
  }

  protected openItem({ type, id }: MapItemSelection): void {
    const project = this.project.record();
    if (type === 'sp') void this.showPlan(id);
    else if (project) void this.navigator.open(unitDetailsLink.at({ id: project.Id, unitid: id }));
  }

  protected share({ value }: MenuOption): void {
    const project = this.project.record();
    if (value === ShareKind.Download) void this.map().download();
    else if (value === ShareKind.NativeSharing) void this.map().shareNatively();
    else if (project) this.addresses.shareProject(value as ShareKind, project.Id);
  }

  protected async start(): Promise<void> {
    const [projectId, planId] = [this.params.get('id') ?? '', this.params.get('siteid') ?? ''];
    const given = this.projects.isReloadRequired(projectId) ? undefined : this.state();
    const project = (await this.project.open(projectId)) ? this.project.record() : undefined;
    if (!project || !this.mayShow(project)) return;
    this.ellipsisItems.set(this.menuEntries());

    const state = given ?? (await this.planList.findSitePlan(project, planId));
    if (!state) return;
    await this.statuses.load();
    const plan = { Id: planId, ...state.selectedSiteplan };
    this.siteplans.set(state.siteplans);
    this.firstPlan.set(plan);
    this.loader.open(project, plan.Id);
    const filters = this.projects.getUnitFilters(PLAN_FILTER_KEYS, { background: true });
    // The filter bar loads the plan once it has its filters. If those are still loading, the plan doesn't wait for them.
    if (!this.project.record()?.UnitFilterSettings) await this.loader.switchTo(plan.Id);
    this.filterData.set(await filters);
  }

  /** A plan that isn't in the list is not loaded. */
  private async showPlan(id: Id): Promise<void> {
    const plan = this.siteplans().find(({ Id }) => sameId(Id, id));
    if (!plan) return;
    this.showHeader.set(true);
    await this.loader.switchTo(plan.Id);
  }

  /** A device shares the plan's picture, so only where it may be exported; a browser shares the project's link. */
  private menuEntries(): MenuOption[] {
    if (!this.projects.canExportSitePlan())
      return this.device.isNativeApp ? [] : this.sharing.options();
    const text = this.translation.translate('btn_Download');
    return [...this.sharing.options(true), { value: ShareKind.Download, text, icon: 'download' }];
  }
}
