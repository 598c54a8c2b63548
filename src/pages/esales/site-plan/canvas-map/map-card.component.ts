import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { Id } from '#core/models/id';
import { placeTooltip } from '#domain/units/unit-tooltip/tooltip-place';
import { unitTooltip } from '#domain/units/unit-tooltip/unit-tooltip-model';
import { NvUnitTooltipComponent } from '#domain/units/unit-tooltip/unit-tooltip.component';
import type { SitePlanMapItem } from '../site-plan-record';
import type { ScreenPoint } from './view-transform';

/** A unit, and the point on the map where it was clicked. */
export interface MapCard {
  unit: SitePlanMapItem;
  at: ScreenPoint;
}

/** The card of a clicked unit, which points at the click. Escape and any click beside it close it. */
@Component({
  selector: 'app-map-card',
  imports: [NvUnitTooltipComponent],
  template: `
    <app-nv-unit-tooltip
      [unitInfo]="unitInfo()"
      (closed)="closed.emit()"
      (viewDetail)="viewDetail.emit(unitInfo().itemId)"
    />
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 4;
      width: max-content;
    }
  `,
  host: {
    '(click)': '$event.stopPropagation()',
    '(document:click)': 'closed.emit()',
    '(document:keydown.escape)': 'closed.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MapCardComponent {
  readonly card = input.required<MapCard>();
  readonly closed = output();
  /** The user wants the details of the unit with this id. */
  readonly viewDetail = output<Id>();

  private readonly isBelow = placeTooltip(() => this.card().at);
  protected readonly unitInfo = computed(() => {
    const { Id, Name = '', UnitType, Fields } = this.card().unit;
    return { ...unitTooltip({ Id: Id ?? '', Name, UnitType, Fields }), arrowTop: this.isBelow() };
  });
}
