import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { textColourOn } from '#core/functions/colours';
import { firstUnit, type GridPlace, placeAfterKey } from '../grid-keys';
import type { TowerGridModel } from '../tower-grid-model';
import type { UnitCellModel } from '../unit-cell';
import { UnitService } from '../unit.service';
import { TowerFloorDirective } from './tower-floor.directive';

/** A unit with the point in the window at which it was tapped. */
export interface TappedUnit extends UnitCellModel {
  x: number;
  y: number;
}

const CELL = '[role=gridcell]';
/** Lower rows, in pixels, would vanish behind a line between them. */
const LINED_FROM = 4;

/** A tower as floors by stacks. It is one tab stop; the arrow keys lead from unit to unit. */
@Component({
  selector: 'app-nv-tower-grid',
  imports: [TowerFloorDirective],
  templateUrl: './tower-grid.component.html',
  styleUrl: './tower-grid.component.scss',
  host: {
    role: 'grid',
    tabindex: '0',
    '[class.with-text]': 'data().fieldsToShow.length',
    '[style]': 'measures()',
    '[style.--selected-ink]': 'selectedInk()',
    '(click)': 'onUnitClick($event)',
    '(keydown)': 'onKey($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTowerGridComponent {
  readonly data = input.required<TowerGridModel>();
  /** In pixels. */
  readonly gridWidth = input.required<number>();
  readonly gridHeight = input.required<number>();
  readonly unitClick = output<TappedUnit>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly selection = inject(UnitService).selectedUnitStackplan;

  /** The selected unit, if it is in this tower: the other towers are not looked at again when it changes. */
  protected readonly selected = computed(() => {
    const id = this.selection()?.Id;
    if (id === undefined) return undefined;
    return this.data()
      .units.flat()
      .find((unit) => unit?.Id === id);
  });
  protected readonly selectedInk = computed(() => {
    const unit = this.selected();
    return unit && textColourOn(unit.StatusColor);
  });
  protected readonly measures = computed(() => {
    const { rowHeight, colWidth, fontSize, fontSizeHeader, fieldsToShow } = this.data();
    return {
      width: `${this.gridWidth()}px`,
      'min-height': `${this.gridHeight()}px`,
      '--row': `${rowHeight}px`,
      '--column': `${colWidth}px`,
      '--row-gap': rowHeight < LINED_FROM ? '0px' : '1px',
      '--lines': fieldsToShow.length || 1,
      '--font-size': `${fontSize}px`,
      '--header-font-size': `${fontSizeHeader}px`,
    };
  });

  /** A click on an empty place bubbles up to the page. */
  protected onUnitClick(event: MouseEvent): void {
    if (this.report(this.placeOf(event.target), event.x, event.y)) event.stopPropagation();
  }

  protected onKey(event: KeyboardEvent): void {
    const { units } = this.data();
    const place = this.placeOf(event.target);
    if (event.key === 'Enter' || event.key === ' ') {
      const { x, y, width, height } = (event.target as HTMLElement).getBoundingClientRect();
      if (this.report(place, x + width / 2, y + height / 2)) event.preventDefault();
    } else if (event.key.startsWith('Arrow')) {
      event.preventDefault();
      const start = { row: 0, column: 0 };
      this.focus(place ? placeAfterKey(units, place, event.key) : firstUnit(units, start));
    }
  }

  private report(place: GridPlace | undefined, x: number, y: number): boolean {
    const unit = place && this.data().units[place.row]?.[place.column];
    if (unit) this.unitClick.emit({ ...unit, x, y });
    return !!unit;
  }

  private focus(place: GridPlace | undefined): void {
    const cell =
      place && this.floors()[place.row]?.querySelectorAll<HTMLElement>(CELL)[place.column];
    if (!cell) return;
    cell.tabIndex = -1;
    cell.focus();
  }

  private placeOf(target: EventTarget | null): GridPlace | undefined {
    const cell = (target as HTMLElement).closest(CELL);
    const floor = cell?.parentElement;
    if (!floor) return undefined;
    const column = Array.from(floor.querySelectorAll(CELL)).indexOf(cell);
    return { row: this.floors().indexOf(floor), column };
  }

  private floors(): HTMLElement[] {
    return Array.from(this.host.querySelectorAll('.floor'));
  }
}
