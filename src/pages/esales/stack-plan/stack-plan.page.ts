import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { ListType } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { FilterChange, FilterItem } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { MenuOption } from '#core/models/menu-option';
import type { SelectionItem } from '#core/models/selection-item';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { sectionCheck } from '#domain/projects/hidden-sections';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import type { StackPlan } from '#domain/units/plan-list';
import { PLAN_FILTER_KEYS, projectPlans } from '#domain/units/project-plans';
import type { UnitCellModel } from '#domain/units/unit-cell';
import { stackPlanLink, unitDetailsLink } from '#domain/units/unit-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { SortFilterComponent } from '#shared/filter/sort-filter/sort-filter.component';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { NvHeaderDropdownComponent } from '#shared/pickers/header-dropdown/header-dropdown.component';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvToggleComponent, type ToggleItem } from '#shared/ui/toggle/toggle.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { clearedFilters } from '#shared/util/request-filter';
import { PlanTable } from './plan-table';
import { StackTableComponent } from './stack-table/stack-table.component';

/** Values of the choices between the two views. */
const View = { EXPANDED: '1', COLLAPSED: '2' } as const;

let nextId = 0;

/** One building of a project as a live table of floors by stacks. */
@Component({
  selector: 'app-stack-plan',
  imports: [
    PAGE_FRAME,
    LoadFailureComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvHeaderDropdownComponent,
    NvToggleComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SortFilterComponent,
    StackTableComponent,
  ],
  providers: [PlanTable],
  templateUrl: './stack-plan.page.html',
  styleUrl: './stack-plan.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StackPlanPage {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly params = inject(ActivatedRoute).snapshot.paramMap;
  private readonly navigator = pageNavigator();
  private readonly state = pageState(stackPlanLink);
  private readonly project = pageProject();
  protected readonly plans = projectPlans();
  private readonly mayShow = sectionCheck('HideSP');
  private readonly stackplans = signal<readonly StackPlan[]>([]);
  /** The filters as the user last applied them. */
  private appliedFilters: FilterItem[] = [];

  protected readonly table = inject(PlanTable);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly ListType = ListType;
  protected readonly tableId = `stack-table-${nextId++}`;
  protected readonly title = this.translation.translate('lbl_StackPlanTable');
  protected readonly filterData = signal<FilterItem[]>([]);
  protected readonly expandAll = signal(true);

  /** The plans to choose from, under the page's title. */
  protected readonly stackplanOptions = computed<SelectionItem[]>(() => [
    { value: this.title, text: this.title },
    ...this.stackplans().map(({ Id, Name }) => ({
      value: Id,
      text: Name,
      checked: sameId(Id, this.table.selectedStackplan()?.Id),
      parentId: this.title,
    })),
  ]);
  protected readonly toggleOptions: ToggleItem[] = [
    { value: View.EXPANDED, text: this.translation.translate('lbl_ExpandedView') },
    { value: View.COLLAPSED, text: this.translation.translate('lbl_CollapsedView') },
  ];
  protected readonly view = computed(() => (this.expandAll() ? View.EXPANDED : View.COLLAPSED));
  protected readonly ellipsisItems = computed<MenuOption[]>(() => [
    this.expandAll()
      ? { value: +View.COLLAPSED, text: 'Collapse All' }
      : { value: +View.EXPANDED, text: 'Expand All' },
  ]);
  protected readonly zeroState = computed<ZeroStateData>(() => ({
    titleIcon: 'owicon-total-units',
    title: this.table.emptyMessage(),
    actionType: this.table.hasFilter() ? ZeroStateActionType.BUTTON : 0,
    actionText: this.translation.translate('lbl_ClearAllFilters'),
    actionIcon: 'owicon-cancel',
  }));

  constructor() {
    addBreadcrumb('lbl_StackPlanTable');
    drawsOwnBreadcrumbs();
    // Not earlier: the filter bar emits only for lists after its first, and its output loads the table.
    afterNextRender(() => void this.open());
  }

  protected applyFilter(change: FilterChange | undefined): void {
    this.appliedFilters = change?.filterItems ?? [];
    this.table.applyFilter(change?.filterForApiFormatted ?? {});
  }

  protected clearFilters(): void {
    this.filterData.set(clearedFilters(this.appliedFilters));
  }

  /** On a wide screen the plan on show is loaded again, too. */
  protected choosePlan({ value }: SelectionItem): void {
    const plan = this.stackplans().find(({ Id }) => sameId(Id, value));
    const isOther = !sameId(value, this.table.selectedStackplan()?.Id);
    if (plan && (isOther || this.isDesktop())) this.table.choose(plan);
  }

  protected switchView(value: Id): void {
    this.expandAll.set(sameId(value, View.EXPANDED));
  }

  protected openUnit(unit: UnitCellModel): void {
    const id = this.project.record()?.Id;
    if (id !== undefined) void this.navigator.open(unitDetailsLink.at({ id, unitid: unit.Id }));
  }

  protected async open(): Promise<void> {
    await this.project.open(this.params.get('id') ?? '');
    const project = this.project.record();
    if (!this.mayShow(project)) return;
    const state =
      this.state() ?? (await this.plans.findStackPlan(project, this.params.get('stackid') ?? ''));
    if (!state) return;
    this.stackplans.set(state.stackplans);
    this.table.open(project, state.selectedStackplan);
    this.filterData.set(await this.projects.getUnitFilters(PLAN_FILTER_KEYS));
  }
}
