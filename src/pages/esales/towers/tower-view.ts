import { computed, inject, Injectable, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PageBars } from '#core/events/page-bars';
import { GlobalService } from '#core/state/global.service';
import type { TappedUnit } from '#domain/units/tower-grid/tower-grid.component';
import { UnitService } from '#domain/units/unit.service';
import { fullScreenWhile } from '#shared/page/full-screen';
import { withoutOfferBubbleWhile } from '#shared/page/offer-bubble';
import { whileShown } from '#shared/page/while-shown';
import type { Size } from '#shared/util/element-size';

const ZOOM_STEP = 0.5;
const ZOOM_MIN = 1;

/** The view of a tower page: its area, zoom and full screen, and the tapped unit. */
@Injectable()
export class TowerView {
  private readonly globals = inject(GlobalService);
  private readonly bars = inject(PageBars);
  private readonly selection = inject(UnitService).selectedUnitStackplan;
  private readonly embedParam = inject(ActivatedRoute).snapshot.paramMap.get('embed');
  private readonly level = signal(ZOOM_MIN);
  private readonly expanded = signal(false);
  private readonly tap = signal<TappedUnit | undefined>(undefined);

  /** The page is embedded in another site's frame. The overview's address says so, and the single tower follows it. */
  readonly embed = this.embedParam ? this.embedParam === 'embed' : this.globals.embed;
  readonly fullscreen = computed(() => this.embed || this.expanded());
  /** The scrolling area; none until the stage has measured it. */
  readonly area = signal<Size | undefined>(undefined);
  readonly zoom = this.level.asReadonly();
  readonly canZoomOut = computed(() => this.level() > ZOOM_MIN);
  /** The unit whose tooltip is open. */
  readonly tapped = this.tap.asReadonly();

  constructor() {
    fullScreenWhile(this.expanded);
    withoutOfferBubbleWhile(this.expanded);
    if (this.embed) this.hideShell();
    whileShown(() => () => this.clearSelection());
  }

  zoomIn(): void {
    this.zoomTo(this.level() + ZOOM_STEP);
  }

  zoomOut(): void {
    this.zoomTo(this.level() - ZOOM_STEP);
  }

  /** Fits the towers into the area again. */
  resetZoom(): void {
    this.zoomTo(ZOOM_MIN);
  }

  toggleFullscreen(): void {
    this.expanded.update((expanded) => !expanded);
    this.resetZoom();
  }

  /** Marks a unit and opens its tooltip. */
  select(unit: TappedUnit): void {
    this.selection.set(unit);
    this.tap.set(unit);
  }

  /** The unit keeps its mark. */
  closeTooltip(): void {
    this.tap.set(undefined);
  }

  clearSelection(): void {
    this.closeTooltip();
    this.selection.set(null);
  }

  private zoomTo(level: number): void {
    this.level.set(Math.max(level, ZOOM_MIN));
    this.closeTooltip();
  }

  /** Permanently: inside a frame there is no way to the rest of the app. */
  private hideShell(): void {
    this.globals.embed = true;
    this.bars.fullScreen.always.set(true);
    this.bars.noOfferBubble.always.set(true);
  }
}
