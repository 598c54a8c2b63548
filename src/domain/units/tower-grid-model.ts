import type { StackTable } from './records/stack-table';
import { type CellRows, isAvailable, unitCell, type UnitCellModel } from './unit-cell';
import { statusLookup, type UnitStatusSetting } from './unit-statuses';

/** Pixels of the floor labels' column, and between the lines of a cell. */
export const stackDefaults = { colHeaderWidth: 30, gapBetweenItems: 5 } as const;
const FONT_SIZE = 12;
const FONT_SIZE_HEADER = 11;

/** The lines that a tower's cell can show. */
export type CellField = 'Name' | 'PriceLine1' | 'Type';

/** The pixels that a tower may take. */
export interface GridSize {
  gridHeight: number;
  gridWidth: number;
}

export interface FloorLabel {
  name: string;
  /** 0 for a label that is left out for lack of space. */
  opacity: number;
}

/** How many of a tower's units have a status. */
export interface StatusShare {
  status: string;
  count: number;
  percent: number;
  color?: string;
}

/** The content of a tower, whatever size it is drawn at. */
export interface TowerContent {
  headerRow: { name: string }[];
  headerCol: FloorLabel[];
  units: CellRows;
  /** The share of available units. */
  statusPercent: number;
  /** In the order of the status list. */
  statusData: StatusShare[];
}

export interface CellSize {
  rowHeight: number;
  colWidth: number;
}

/** A tower ready to draw; sizes are pixels. */
export interface TowerGridModel extends TowerContent, CellSize {
  fontSize: number;
  fontSizeHeader: number;
  /** How many lines fit into a cell; below 1 is none. */
  noOfItemsCanBeShown: number;
  /** The caller chooses them; without any, cells are plain blocks of colour. */
  fieldsToShow: readonly CellField[];
}

/** A tower's cells, labels and figures. */
export function towerContent(
  { Units, FloorNames, StackNames }: StackTable,
  statuses: readonly UnitStatusSetting[],
): TowerContent {
  const statusOf = statusLookup(statuses);
  const units = (Units ?? []).map((row) =>
    (row ?? []).map((unit) => (unit ? unitCell(unit, statusOf) : null)),
  );
  const cells = units.flat().filter((cell) => !!cell);
  const percentOf = (count: number) => (count ? Math.round((count * 100) / cells.length) : 0);
  const counts = countByStatus(cells);
  return {
    headerRow: (StackNames ?? []).map(({ Key }, index) => ({ name: index ? Key : `S ${Key}` })),
    headerCol: (FloorNames ?? []).map(({ Key }) => ({ name: Key, opacity: 1 })),
    units,
    statusPercent: percentOf(cells.filter(isAvailable).length),
    statusData: statuses.flatMap(({ Id, Name, Color }) => {
      const count = counts.get(String(Id));
      return count ? [{ status: Name, count, percent: percentOf(count), color: Color }] : [];
    }),
  };
}

/** The size of the cells with which a tower fills its area; one more row is for the stack labels. */
export function cellSize({ units }: TowerContent, { gridHeight, gridWidth }: GridSize): CellSize {
  return {
    rowHeight: gridHeight / (units.length + 1),
    colWidth: (gridWidth - stackDefaults.colHeaderWidth) / (units[0]?.length || 1),
  };
}

/** Lays a tower out. The cells are those of `content`, not copies. */
export function towerGrid(content: TowerContent, size: GridSize): TowerGridModel {
  const { gapBetweenItems: gap } = stackDefaults;
  const { rowHeight, colWidth } = cellSize(content, size);
  return {
    ...content,
    headerCol: setOpacity(FONT_SIZE_HEADER, rowHeight, content.headerCol),
    rowHeight,
    colWidth,
    fontSize: FONT_SIZE,
    fontSizeHeader: FONT_SIZE_HEADER,
    noOfItemsCanBeShown: Math.floor((rowHeight - gap) / (FONT_SIZE + gap)),
    fieldsToShow: [],
  };
}

/** Thins the floor labels out where rows are lower than their text: down to every fourth. */
export function setOpacity(
  fontSize: number,
  rowHeight: number,
  labels: readonly FloorLabel[],
): FloorLabel[] {
  const skipped = [3, 2, 1].find((step) => fontSize / step >= rowHeight) ?? 0;
  return labels.map(({ name }, index) => ({ name, opacity: index % (skipped + 1) ? 0 : 1 }));
}

function countByStatus(cells: readonly UnitCellModel[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { StatusId } of cells)
    counts.set(String(StatusId), (counts.get(String(StatusId)) ?? 0) + 1);
  return counts;
}
