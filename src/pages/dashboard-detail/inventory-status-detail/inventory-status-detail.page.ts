import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  linkedSignal,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import type { AnchorButton } from '#core/models/anchor-button';
import type { Id } from '#core/models/id';
import { dashboardLink } from '#core/navigation/links';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { InventoryListComponent } from '#domain/dashboard-ui/inventory-list/inventory-list.component';
import { LegendPanelComponent } from '#domain/dashboard-ui/legend-panel/legend-panel.component';
import { projectChoices } from '#domain/dashboard-ui/project-choices';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import type { InventoryCardModel } from '#domain/dashboard/figures/inventory';
import { WidgetState } from '#domain/dashboard/widget-state';
import { ProjectService } from '#domain/projects/project.service';
import { unitListLink } from '#domain/units/unit-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvHeaderDropdownComponent } from '#shared/pickers/header-dropdown/header-dropdown.component';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { projectInventory, unitsOf } from './project-inventory';

const SECTIONS = [
  { elementId: 'idUnitType', titleKey: 'lbl_ByUnitType', list: 'byUnitType' },
  { elementId: 'idBlock', titleKey: 'lbl_ByBlock', list: 'byBlock' },
] as const;

/** The units of one project by status: for each unit type, and for each block. */
@Component({
  selector: 'app-inventory-status-detail',
  imports: [
    PAGE_FRAME,
    InventoryListComponent,
    LegendPanelComponent,
    NvAnchorButtonsComponent,
    NvHeaderDropdownComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './inventory-status-detail.page.html',
  styleUrl: './inventory-status-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InventoryStatusDetailPage {
  private readonly dashboard = inject(DashboardService);
  private readonly projects = inject(ProjectService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();
  private readonly propertyId = signal<Id>(
    inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '',
  );
  /** The service's name for the project, which stays after a failed reload. */
  private readonly currentProjectName = linkedSignal({
    source: this.propertyId,
    computation: (): string | undefined => undefined,
  });

  protected readonly SECTIONS = SECTIONS;
  protected readonly dashboardLink = dashboardLink;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly allProjects = projectChoices(() => ({
    Id: this.propertyId(),
    Name: this.currentProjectName(),
  }));
  protected readonly anchorLinkData: AnchorButton[] = SECTIONS.map((section, index) => ({
    elementId: section.elementId,
    text: this.translation.translate(section.titleKey),
    selected: index === 0,
  }));
  /** The section of the chosen tab: on a wide screen the only one shown. */
  protected readonly currentSection = signal<string>(SECTIONS[0].elementId);

  protected readonly inventoryObj = new WidgetState({
    request: () =>
      this.dashboard.getInventoryStatusForProperty({ Filter: { Property: [this.propertyId()] } }),
    read: projectInventory,
    onLoaded: ({ name }) => this.currentProjectName.set(name),
  });
  protected readonly dataToShowInLegend = computed(() =>
    SECTIONS.flatMap(({ list }) => this.inventoryObj.data()?.[list] ?? []),
  );

  /** The unit list is that of the selected project. */
  private readonly selecting = load(
    (id: Id) => this.projects.checkAndSetSelectedProject(id, this.page),
    {
      loader: true,
      onError: () => this.alerts.showGenericError(),
    },
  );

  constructor() {
    addBreadcrumb('lbl_ProjectInventoryStatus');
    reloadOnChange(inject(CommunicationService).onAvailabilityChanged(), () =>
      this.inventoryObj.refresh(),
    );
    this.inventoryObj.run();
  }

  protected onProjectChanged(id: Id): void {
    this.propertyId.set(id);
    this.inventoryObj.run();
  }

  protected async onInventoryCardClick(card: InventoryCardModel): Promise<void> {
    const id = this.propertyId();
    if (!(await this.selecting.run(id))) return;
    if (this.selecting.value()) await this.navigator.open(unitListLink, unitsOf(card, id));
    else await this.alerts.showError(this.translation.translate('lbl_ErrorProjectNotFound'));
  }
}
