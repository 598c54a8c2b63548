import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { Id } from '../../../../core/models/id';
import { unitTooltip } from '../../../../domain/units/unit-tooltip/unit-tooltip-model';
import { NvUnitTooltipComponent } from '../../../../domain/units/unit-tooltip/unit-tooltip.component';
import type { SitePlanMapItem } from '../site-plan-record';
import type { ScreenPoint } from './view-transform';

/** Above a click this near to the map's top there is no room for the card. */
const ROOM_ABOVE = 215;

/** A unit, and the place of the map where it was clicked. */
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
      translate: -50% calc(-100% - 15px);
    }

    :host(.below) {
      translate: -50% 15px;
    }
  `,
  host: {
    '[class.below]': 'isBelow()',
    '[style.left]': '"clamp(110px, " + card().at.x + "px, 100% - 110px)"',
    '[style.top.px]': 'card().at.y',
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

  protected readonly isBelow = computed(() => this.card().at.y < ROOM_ABOVE);
  protected readonly unitInfo = computed(() => {
    const { Id, Name = '', UnitType, Fields } = this.card().unit;
    return { ...unitTooltip({ Id: Id ?? '', Name, UnitType, Fields }), arrowTop: this.isBelow() };
  });
}
