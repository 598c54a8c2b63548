import { Directive, effect, ElementRef, inject, input } from '@angular/core';
import type { CellField } from '../tower-grid-model';
import { isAvailable, spokenName, type UnitCellModel } from '../unit-cell';

/** A unit, or null for a place without one. */
type Place = UnitCellModel | null;

/**
 * Draws the cells of a floor after its label: lines of text beside a bar in the status colour, or without fields a
 * block of that colour. A page has thousands, and a view for each would take half as much script time again. The grid
 * styles them and handles their clicks.
 */
@Directive({ selector: '[appTowerFloor]' })
export class TowerFloorDirective {
  readonly places = input.required<readonly Place[]>({ alias: 'appTowerFloor' });
  readonly fieldsToShow = input<readonly CellField[]>([]);
  /** The selected unit of the tower. */
  readonly selected = input<Place>();

  private readonly floor = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly cells: { element: HTMLElement; place?: Place; fields?: string }[] = [];

  constructor() {
    effect(() => this.draw(this.places(), this.fieldsToShow(), this.selected()));
  }

  /** Touches only the cells that have changed. */
  private draw(places: readonly Place[], fields: readonly CellField[], selected?: Place): void {
    for (const { element } of this.cells.splice(places.length)) element.remove();
    const fieldNames = fields.join();
    places.forEach((place, column) => {
      const cell = (this.cells[column] ??= { element: this.addCell() });
      if (cell.place !== place || cell.fields !== fieldNames) fill(cell.element, place, fields);
      cell.place = place;
      cell.fields = fieldNames;
      if (place && place === selected) cell.element.setAttribute('aria-selected', 'true');
      else cell.element.removeAttribute('aria-selected');
    });
  }

  private addCell(): HTMLElement {
    const element = document.createElement('div');
    element.setAttribute('role', 'gridcell');
    return this.floor.appendChild(element);
  }
}

function fill(element: HTMLElement, unit: Place, fields: readonly CellField[]): void {
  const named = unit?.Name ? unit : undefined;
  element.className = named ? (isAvailable(named) ? 'unit free' : 'unit') : '';
  element.textContent = named ? fields.map((field) => named[field]).join('\n') : '';
  element.style.setProperty('--status', unit?.StatusColor ?? '');
  const label = unit && spokenName(unit);
  if (label) element.setAttribute('aria-label', label);
  else element.removeAttribute('aria-label');
}
