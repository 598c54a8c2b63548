import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ShareKind } from '#core/constants/share-codes';
import { sameId } from '#core/functions/ids';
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
import { pageState } from '#shared/page/page-state';
import { ProjectTowers } from '../project-towers';
import { detailLayout } from '../tower-layouts';
import { TowerSharing } from '../tower-sharing';
import { TowerStageComponent } from '../tower-stage/tower-stage.component';
import { TowerView } from '../tower-view';

/** One tower at a time, live. */
@Component({
  selector: 'app-stackplan-detail',
  imports: [NvStackProgressBarComponent, NvTowerGridComponent, TowerStageComponent, TranslatePipe],
  providers: [ProjectTowers, TowerSharing, TowerView],
  templateUrl: './stackplan-detail.page.html',
  styleUrl: './stackplan-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StackplanDetailPage {
  private readonly addresses = inject(SharedAddresses);
  private readonly injector = inject(Injector);
  private readonly links = inject(LinkOpener);
  private readonly project = inject(ProjectTowers);
  private readonly sharing = inject(TowerSharing);
  private readonly stackId = inject(ActivatedRoute).snapshot.paramMap.get('stackId') ?? '';
  private readonly state = pageState(towerDetailLink)();
  private readonly block = viewChild<ElementRef<HTMLElement>>('block');
  private readonly navigator = pageNavigator();
  protected readonly view = inject(TowerView);

  /** At first that of the address, else the first; it stays when the towers are reloaded. */
  protected readonly selectedTowerIndex = linkedSignal<readonly TowerRecord[], number>({
    source: this.project.towers,
    computation: (towers, before) => {
      const shown = before?.source.at(before.value)?.Id ?? this.stackId;
      return Math.max(
        towers.findIndex(({ Id }) => sameId(Id, shown)),
        0,
      );
    },
  });
  protected readonly lastIndex = computed(() => this.project.towers().length - 1);
  private readonly tower = computed(() => this.project.towers().at(this.selectedTowerIndex()));
  protected readonly content = computed(() =>
    this.project.contents().at(this.selectedTowerIndex()),
  );
  protected readonly pageTitle = computed(() => this.tower()?.Name ?? '');
  /** None until there is a tower and room for it. */
  protected readonly layout = computed(() => {
    const [tower, area] = [this.content(), this.view.area()];
    return tower && area && detailLayout(tower, area, this.view.zoom());
  });
  /** The tower includes its name, for the picture. */
  protected readonly isExporting = signal(false);

  constructor() {
    addBreadcrumb('lbl_StackPlanTable', this.pageTitle);
    drawsOwnBreadcrumbs();
    void this.open();
  }

  /** Shows the tower before or after this one. */
  protected turn(step: -1 | 1): void {
    this.selectedTowerIndex.update((index) =>
      Math.min(Math.max(index + step, 0), this.lastIndex()),
    );
    this.view.resetZoom();
  }

  /** The page before this one, unless the tower was opened by its address. */
  protected goToOverview(): void {
    const embed = this.view.embed ? 'embed' : 'full';
    this.navigator.back(towersOverviewLink.at({ id: this.project.projectId, embed }));
  }

  /** From inside a frame, in a new window. */
  protected openUnit({ Id }: TappedUnit): void {
    const link = unitDetailsLink.at({ id: this.project.projectId, unitid: Id });
    if (this.view.embed) this.links.handOver(this.addresses.inThisApp(link));
    else void this.navigator.open(link);
  }

  protected share(kind: ShareKind): void {
    const params = { id: this.project.projectId, stackId: this.tower()?.Id ?? this.stackId };
    if (kind === ShareKind.Download) void this.download();
    else this.sharing.share(kind, towerDetailLink.at(params));
  }

  private async open(): Promise<void> {
    if (!(await this.project.open(this.view))) return;
    // They are on screen at once, but may be out of date.
    if (this.state) this.project.adopt(this.state.towers);
    await this.project.load();
  }

  private async download(): Promise<void> {
    const block = this.block()?.nativeElement;
    if (!block) return;
    this.isExporting.set(true);
    await new Promise<void>((drawn) => afterNextRender(drawn, { injector: this.injector }));
    await this.sharing.download(block, this.pageTitle() || 'stackplan-detail');
    this.isExporting.set(false);
  }
}
