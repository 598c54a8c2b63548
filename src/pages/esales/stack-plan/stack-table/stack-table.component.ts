import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import type { RequestFilter } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { firstUnit, type GridPlace, placeAfterKey } from '#domain/units/grid-keys';
import type { StackPlan } from '#domain/units/plan-list';
import type { UnitCellModel } from '#domain/units/unit-cell';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { isCovered } from '#shared/page/while-shown';
import type { TableRows } from '../table-rows';
import { indexesOf, rangeInView, sameRange } from './range-in-view';
import { sampleCells } from './sample-cells';
import { NvStackPlanCellComponent } from './stack-plan-cell.component';

/** Measures in rem, so that the places grow with the reader's text size. */
const COLUMN = 9;
const EXPANDED_ROW = 8.25;
const COLLAPSED_ROW = 3.25;
/** Pixels drawn beyond the view, which a fling crosses in no less than two frames. */
const ROW_MARGIN = 500;
const COLUMN_MARGIN = 280;
/** Milliseconds after the first table until its margins are drawn: what is in view is painted first. */
const MARGIN_DELAY = 150;
const START: GridPlace = { row: 0, column: 0 };

/**
 * The scrolling table of a stack plan. Only the places near the view exist, so it is one tab stop, and the arrow keys
 * lead from unit to unit.
 */
@Component({
  selector: 'app-stack-table',
  imports: [NvStackPlanCellComponent, TranslatePipe],
  templateUrl: './stack-table.component.html',
  styleUrl: './stack-table.component.scss',
  host: {
    class: 'nv-slim-scrollbar',
    '[style.--row.px]': 'rowHeight()',
    '[style.--column.px]': 'columnWidth',
    '(scroll)': 'readPosition()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StackTableComponent {
  /** Another plan starts at its top left corner. */
  readonly plan = input<StackPlan>();
  /** Another filter keeps the position if a unit is in view there. */
  readonly filter = input<RequestFilter>();
  readonly rows = input<TableRows>();
  /** Houses: there are no stacks, and the places share the width. */
  readonly landed = input(false);
  /** Cells show more than their status. */
  readonly expandAll = input(true);
  /** A unit that can be opened was tapped. */
  readonly unitClick = output<UnitCellModel>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly view = inject(ChangeDetectorRef);
  private readonly viewport = inject(Viewport);
  private readonly scrollHide = inject(ScrollHideDirective, { self: true, optional: true });
  private readonly covered = isCovered();
  private readonly rem = parseFloat(getComputedStyle(document.documentElement).fontSize);
  /** How far the table is scrolled, counted in places: so a change of view keeps the floor. */
  private readonly position = signal(START);
  private readonly hasMargins = signal(false);

  protected readonly sampleCells = sampleCells;
  protected readonly columnWidth = COLUMN * this.rem;
  protected readonly rowHeight = computed(
    () => (this.expandAll() ? EXPANDED_ROW : COLLAPSED_ROW) * this.rem,
  );
  protected readonly rowRange = computed(
    () => {
      const offset = this.position().row * this.rowHeight();
      const view = { offset, length: this.viewport.height(), margin: this.margin(ROW_MARGIN) };
      return rangeInView(view, this.rowHeight(), this.rows()?.floors.length ?? 0);
    },
    { equal: sameRange },
  );
  protected readonly columnRange = computed(
    () => {
      const offset = this.position().column * this.columnWidth;
      const view = { offset, length: this.viewport.width(), margin: this.margin(COLUMN_MARGIN) };
      const count = this.rows()?.stacks.length ?? 0;
      return this.landed() ? { start: 0, end: count } : rangeInView(view, this.columnWidth, count);
    },
    { equal: sameRange },
  );
  protected readonly drawnRows = computed(() => indexesOf(this.rowRange()));
  protected readonly drawnColumns = computed(() => indexesOf(this.columnRange()));
  protected readonly rowLabel = computed(() =>
    this.expandAll() ? 'lbl_StackPlanExpandedRowLabel' : 'lbl_StackPlanCollapsedRowLabel',
  );

  constructor() {
    this.scrollOnChange(this.plan, () => START);
    this.scrollOnChange(this.filter, this.position);
    this.scrollOnChange(this.rowHeight, this.position);
    const hasRows = computed(() => !!this.rows());
    effect((onCleanup) => {
      if (!hasRows()) return;
      const timer = setTimeout(() => this.hasMargins.set(true), MARGIN_DELAY);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected readPosition(): void {
    const { scrollTop, scrollLeft } = this.host;
    this.position.set({ row: scrollTop / this.rowHeight(), column: scrollLeft / this.columnWidth });
  }

  protected onClick({ target }: Event): void {
    const place = placeOf(target);
    const unit = place && this.rows()?.cellAt(place.row, place.column);
    if (unit && !unit.Inactive) this.unitClick.emit(unit);
  }

  protected onKey(event: KeyboardEvent): void {
    if (!event.key.startsWith('Arrow')) return;
    event.preventDefault();
    const cells = this.rows()?.units ?? [];
    const { row, column } = this.position();
    const from = placeOf(event.target);
    const next = from
      ? placeAfterKey(cells, from, event.key)
      : firstUnit(cells, { row: Math.ceil(row), column: Math.ceil(column) });
    if (next) this.focus(next);
  }

  private margin(pixels: number): number {
    return this.hasMargins() ? pixels : 0;
  }

  private focus(place: GridPlace): void {
    const selector = `[aria-rowindex="${place.row + 2}"] [aria-colindex="${place.column + 2}"] button`;
    if (!this.host.querySelector(selector)) {
      // Rendered immediately: the next key may come before the next frame, and needs the focus here.
      this.position.set(place);
      this.view.detectChanges();
    }
    const button = this.host.querySelector<HTMLElement>(selector);
    button?.focus({ preventScroll: true });
    button?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    this.readPosition();
  }

  private scrollOnChange(source: () => unknown, place: () => GridPlace): void {
    let before: unknown;
    afterRenderEffect(() => {
      // A covered page can't be scrolled, such as that under the filter editor.
      if (this.covered() || source() === before) return;
      // Scrolling lays the page out at once: the first table is where it belongs without that.
      if (before !== undefined) untracked(() => this.scrollTo(place()));
      before = source();
      untracked(() => this.showUnit());
    });
  }

  private scrollTo({ row, column }: GridPlace): void {
    this.host.scrollTo(column * this.columnWidth, row * this.rowHeight());
    this.scrollHide?.keepHeader();
    this.readPosition();
  }

  /** Scrolls to the next floor with a unit if none is in view, for the table would look as if there were none at all. */
  private showUnit(): void {
    const cells = this.rows()?.units ?? [];
    const floor = Math.max(0, Math.floor(this.position().row));
    const next = firstUnit(cells, { row: floor, column: 0 }) ?? firstUnit(cells, START);
    if (!next || this.isUnitInView()) return;
    this.scrollTo({ ...this.position(), row: next.row });
    if (!this.isUnitInView()) this.scrollTo(next);
  }

  /** Whether at least half of a unit is in view. */
  private isUnitInView(): boolean {
    const cells = this.rows()?.units ?? [];
    const { row, column } = this.position();
    // Most tables begin with a unit. Measuring would lay the page out at once, too.
    if (cells[row]?.[column]) return true;
    const { clientHeight, clientWidth } = this.host;
    // The names of stacks and floors cover the padding.
    const { scrollPaddingTop, scrollPaddingLeft } = getComputedStyle(this.host);
    const height = (clientHeight - parseFloat(scrollPaddingTop)) / this.rowHeight();
    const width = (clientWidth - parseFloat(scrollPaddingLeft)) / this.columnWidth;
    return cells
      .slice(Math.round(row), Math.round(row + height))
      .some((floor) => floor.slice(Math.round(column), Math.round(column + width)).some(Boolean));
  }
}

/** ARIA counts from 1, and the headers too. */
function placeOf(target: EventTarget | null): GridPlace | undefined {
  const cell = (target as HTMLElement).closest('[role="gridcell"]');
  const row = cell?.closest('[role="row"]');
  if (!cell || !row) return undefined;
  return { row: Number(row.ariaRowIndex) - 2, column: Number(cell.ariaColIndex) - 2 };
}
