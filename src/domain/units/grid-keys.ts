/** A building's places by floor and stack; null where there is no unit. */
type Grid = readonly (readonly (object | null)[])[];

/** A place among a building's cells, counted from 0. */
export interface GridPlace {
  row: number;
  column: number;
}

const STEPS: Partial<Record<string, GridPlace>> = {
  ArrowUp: { row: -1, column: 0 },
  ArrowDown: { row: 1, column: 0 },
  ArrowLeft: { row: 0, column: -1 },
  ArrowRight: { row: 0, column: 1 },
};

/** The first unit in reading order, from a place on. */
export function firstUnit(cells: Grid, from: GridPlace): GridPlace | undefined {
  for (let row = from.row; row < cells.length; row++) {
    const column = cells[row]!.findIndex(
      (cell, index) => cell && (row > from.row || index >= from.column),
    );
    if (column >= 0) return { row, column };
  }
  return undefined;
}

/**
 * The unit that an arrow key leads to, past empty places; none for other keys. Left and right go on to the next floor,
 * so that every unit of a filtered plan can be reached. If there is no further unit, the position stays.
 */
export function placeAfterKey(cells: Grid, from: GridPlace, key: string): GridPlace | undefined {
  const step = STEPS[key];
  if (!step) return undefined;
  const width = Math.max(...cells.map((floor) => floor.length));
  const stride = step.row * width + step.column;
  const end = cells.length * width;
  for (let at = from.row * width + from.column + stride; at >= 0 && at < end; at += stride) {
    const place = { row: Math.floor(at / width), column: at % width };
    if (cells[place.row]?.[place.column]) return place;
  }
  return from;
}
