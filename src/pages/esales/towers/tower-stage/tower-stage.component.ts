import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  effect,
  type ElementRef,
  inject,
  Injector,
  input,
  output,
  viewChild,
} from '@angular/core';
import type { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { Viewport } from '#core/platform/viewport';
import { NvStackProgressBarComponent } from '#domain/units/stack-progress-bar/stack-progress-bar.component';
import type { TappedUnit } from '#domain/units/tower-grid/tower-grid.component';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { DrawerComponent } from '#shared/ui/drawer/drawer.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { elementSize } from '#shared/util/element-size';
import { ProjectTowers } from '../project-towers';
import { TowerSharing } from '../tower-sharing';
import { TowerView } from '../tower-view';
import { DragScrollDirective } from './drag-scroll.directive';
import { middleCell, scrollToMiddle } from './middle-cell';
import { TowerTooltipComponent } from './tower-tooltip.component';

/**
 * The frame that both tower pages share: header, scrolling area, zoom, tooltip and legend. Content with `stageAction`
 * goes into the header, content with `stageOverlay` over the area.
 */
@Component({
  selector: 'app-tower-stage',
  imports: [
    PAGE_FRAME,
    DragScrollDirective,
    DrawerComponent,
    LoadFailureComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvStackProgressBarComponent,
    NvZeroStateComponent,
    TowerTooltipComponent,
  ],
  templateUrl: './tower-stage.component.html',
  styleUrl: './tower-stage.component.scss',
  host: { '(click)': 'view.clearSelection()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TowerStageComponent {
  readonly pageTitle = input.required<string>();
  /** The availability of what is shown; none while nothing is. */
  readonly percent = input<number>();
  readonly disableZoomIn = input<boolean>();
  /** Zoom and legend are shown: there are towers, and nothing covers their corner. */
  readonly hasControls = input(false);
  /** An entry of the menu was chosen. */
  readonly shared = output<ShareKind>();
  /** The link in a unit's tooltip was used. */
  readonly viewDetail = output<TappedUnit>();

  protected readonly view = inject(TowerView);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly project = inject(ProjectTowers);
  protected readonly ellipsisItems = inject(TowerSharing).ellipsisItems;
  protected readonly unitStatusArray = inject(UnitStatuses).list;
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly injector = inject(Injector);

  constructor() {
    const size = elementSize(this.area);
    effect(() => this.view.area.set(size()));
  }

  /** Moves the towers to the left by the given pixels. */
  scrollBy(left: number): void {
    this.area().nativeElement.scrollBy({ left, behavior: 'smooth' });
  }

  /** Zooms by `step`, and keeps the units that are in view there. */
  protected zoom(step: () => void): void {
    const area = this.area().nativeElement;
    const cell = middleCell(area);
    step();
    afterNextRender(() => cell && scrollToMiddle(area, cell), { injector: this.injector });
  }

  protected share({ value }: MenuOption): void {
    this.shared.emit(value as ShareKind);
  }
}
