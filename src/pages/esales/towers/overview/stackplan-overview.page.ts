import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import type { Id } from '#core/models/id';
import { LinkOpener } from '#core/platform/link-opener';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import type { TowerRecord } from '#domain/units/records/stack-table';
import { NvStackProgressBarComponent } from '#domain/units/stack-progress-bar/stack-progress-bar.component';
import {
  NvTowerGridComponent,
  type TappedUnit,
} from '#domain/units/tower-grid/tower-grid.component';
import { towerDetailLink, towersOverviewLink, unitDetailsLink } from '#domain/units/unit-links';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { pageNavigator } from '#shared/page/page-navigator';
import { ProjectTowers } from '../project-towers';
import { overviewLayout, totalAvailablePercentage } from '../tower-layouts';
import { TowerSharing } from '../tower-sharing';
import { TowerStageComponent } from '../tower-stage/tower-stage.component';
import { TowerView } from '../tower-view';
import { UnitPanelComponent } from './unit-panel.component';

/** All towers of a project side by side, live. */
@Component({
  selector: 'app-stackplan-overview',
  imports: [
    NvStackProgressBarComponent,
    NvTowerGridComponent,
    TowerStageComponent,
    TranslatePipe,
    UnitPanelComponent,
  ],
  providers: [ProjectTowers, TowerSharing, TowerView],
  templateUrl: './stackplan-overview.page.html',
  styleUrl: './stackplan-overview.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StackplanOverviewPage {
  private readonly addresses = inject(SharedAddresses);
  private readonly injector = inject(Injector);
  private readonly links = inject(LinkOpener);
  private readonly sharing = inject(TowerSharing);
  private readonly navigator = pageNavigator();
  private readonly stage = viewChild.required(TowerStageComponent);
  private readonly section = viewChild<ElementRef<HTMLElement>>('section');
  private readonly panel = viewChild<UnitPanelComponent, ElementRef<HTMLElement>>(
    UnitPanelComponent,
    { read: ElementRef },
  );
  /** The cell of the unit in the side panel. */
  private panelUnitCell?: HTMLElement | null;

  protected readonly project = inject(ProjectTowers);
  protected readonly view = inject(TowerView);

  /** The unit in the side panel. */
  protected readonly panelUnitId = signal<Id | undefined>(undefined);
  protected readonly percent = computed(() => {
    const towers = this.project.contents();
    return towers.length ? totalAvailablePercentage(towers) : undefined;
  });
  /** None until there are towers and room for them. */
  protected readonly layout = computed(() => {
    const [towers, area] = [this.project.contents(), this.view.area()];
    return towers.length && area ? overviewLayout(towers, area, this.view.zoom()) : undefined;
  });

  constructor() {
    addBreadcrumb('lbl_StackPlanOverView');
    drawsOwnBreadcrumbs();
    void this.open();
  }

  protected openTower({ Id }: TowerRecord): void {
    const link = towerDetailLink.at({ id: this.project.projectId, stackId: Id });
    void this.navigator.open(link, { towers: this.project.towers() });
  }

  /** In the side panel; from inside a frame, in a new window of the prospects' app. */
  protected openUnit(unit: TappedUnit): void {
    if (!this.view.embed) return this.showInPanel(unit);
    const link = unitDetailsLink.at({ id: this.project.projectId, unitid: unit.Id });
    const address = this.addresses.forProspects(link);
    if (address) this.links.handOver(address);
  }

  /** Returns the focus to the unit. Its cell takes it only if the arrow keys have led there. */
  protected closePanel(): void {
    this.panelUnitId.set(undefined);
    this.panelUnitCell?.focus({ preventScroll: true });
  }

  protected share(kind: ShareKind): void {
    const section = this.section()?.nativeElement;
    if (kind !== ShareKind.Download)
      this.sharing.share(
        kind,
        towersOverviewLink.at({ id: this.project.projectId, embed: 'full' }),
      );
    else if (section) void this.sharing.download(section, 'stackplan-overview');
  }

  private async open(): Promise<void> {
    if (await this.project.open(this.view)) await this.project.load();
  }

  private showInPanel({ Id, x }: TappedUnit): void {
    this.panelUnitCell = this.section()?.nativeElement.querySelector('[aria-selected]');
    this.panelUnitId.set(Id);
    this.view.closeTooltip();
    const turnToPanel = () => {
      const panel = this.panel()?.nativeElement;
      panel?.focus({ preventScroll: true });
      const width = panel?.offsetWidth ?? 0;
      // Uncovers the unit.
      if (window.innerWidth - x <= width) this.stage().scrollBy(width);
    };
    afterNextRender(turnToPanel, { injector: this.injector });
  }
}
