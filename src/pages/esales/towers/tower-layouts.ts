import {
  type CellField,
  cellSize,
  type GridSize,
  setOpacity,
  type TowerContent,
  towerGrid,
  type TowerGridModel,
} from '#domain/units/tower-grid-model';
import type { Size } from '#shared/util/element-size';

/** The lines of a cell, in the order in which they are given room. */
const FIELDS: readonly CellField[] = ['Name', 'PriceLine1', 'Type'];
/** By how many lines fit. Always the same array instances, so that an update doesn't redraw unchanged cells. */
const FIELDS_BY_COUNT = [0, 1, 2, 3].map((count) => FIELDS.slice(0, count));

/** Pixels that the pages' styles keep free: around the overview, around each of its towers, and around a single one. */
const OVERVIEW_PADDING: Size = { width: 104, height: 20 };
const TOWER_MARGIN: Size = { width: 50, height: 100 };
const DETAIL_PADDING: Size = { width: 124, height: 80 };
/** The least size of a tower, however many share a small window. */
const LEAST: Size = { width: 60, height: 60 };

/** Towers laid out in boxes of one size, with cells of one size. */
export interface TowerLayout extends GridSize {
  grids: TowerGridModel[];
  /** The cells show all their lines: zooming in would add nothing. */
  showsAllFields: boolean;
}

/** All towers of a project in rows. */
export interface OverviewLayout extends TowerLayout {
  size: Size;
  /** The number of towers in a row. */
  columns: number;
}

/** All towers in an area, and then enlarged, in as many columns as give the largest cells before that. */
export function overviewLayout(
  towers: readonly TowerContent[],
  area: Size,
  zoom: number,
): OverviewLayout {
  const columns = bestColumns(towers, area);
  const size = { width: area.width * zoom, height: area.height * zoom };
  return { ...inBoxes(towers, overviewBox(size, towers.length, columns)), size, columns };
}

function bestColumns(towers: readonly TowerContent[], area: Size): number {
  let [best, longest] = [1, -Infinity];
  for (let columns = 1; columns <= towers.length; columns++) {
    const { width, height } = overviewBox(area, towers.length, columns);
    if (columns > 1 && width < LEAST.width) break;
    const cells = towers.map((tower) => cellSize(tower, { gridWidth: width, gridHeight: height }));
    // The side that is too short for a text counts: a unit's name is about twice as wide as high.
    const side = Math.min(...cells.flatMap(({ colWidth, rowHeight }) => [colWidth / 2, rowHeight]));
    if (side > longest) [best, longest] = [columns, side];
  }
  return best;
}

/** The room of each of `count` towers. */
function overviewBox({ width, height }: Size, count: number, columns: number): Size {
  const rows = Math.ceil(count / columns);
  return {
    width: (width - OVERVIEW_PADDING.width) / columns - TOWER_MARGIN.width,
    height: (height - OVERVIEW_PADDING.height) / rows - TOWER_MARGIN.height,
  };
}

/** One tower that fills an area, and then is enlarged. */
export function detailLayout(tower: TowerContent, area: Size, zoom: number): TowerLayout {
  return inBoxes([tower], {
    width: (area.width - DETAIL_PADDING.width) * zoom,
    height: (area.height - DETAIL_PADDING.height) * zoom,
  });
}

/** The availability of a project: the mean of its towers, rounded up. */
export function totalAvailablePercentage(towers: readonly TowerContent[]): number {
  return Math.ceil(towers.reduce((sum, tower) => sum + tower.statusPercent, 0) / towers.length);
}

/** Every tower takes the smallest cell that any of them needs. */
function inBoxes(towers: readonly TowerContent[], box: Size): TowerLayout {
  const size = {
    gridWidth: Math.max(box.width, LEAST.width),
    gridHeight: Math.max(box.height, LEAST.height),
  };
  const own = towers.map((tower) => towerGrid(tower, size));
  const least = (measure: 'rowHeight' | 'colWidth' | 'noOfItemsCanBeShown') =>
    Math.min(...own.map((grid) => grid[measure]));
  const [rowHeight, colWidth] = [least('rowHeight'), least('colWidth')];
  const lines = Math.min(Math.max(least('noOfItemsCanBeShown'), 0), FIELDS.length);
  const grids = own.map((grid) => ({
    ...grid,
    rowHeight,
    colWidth,
    headerCol: setOpacity(grid.fontSizeHeader, rowHeight, grid.headerCol),
    fieldsToShow: FIELDS_BY_COUNT[lines]!,
  }));
  return { ...size, grids, showsAllFields: lines === FIELDS.length };
}
