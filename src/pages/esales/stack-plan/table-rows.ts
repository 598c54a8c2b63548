import type { StackTable } from '#domain/units/records/stack-table';
import type { UnitRecord } from '#domain/units/records/unit-record';
import { sameCell, unitCell, type UnitCellModel } from '#domain/units/unit-cell';
import type { StatusLookup } from '#domain/units/unit-statuses';

/** A stack plan as its table draws it. Few of its places are ever in view, so a cell is made when it is first drawn. */
export class TableRows {
  readonly floors: readonly string[];
  readonly stacks: readonly string[];
  /** One row for each floor, one place in it for each stack. */
  readonly units: readonly (readonly (UnitRecord | null)[])[];

  private readonly cells = new Map<string, UnitCellModel>();
  private readonly earlierCells: ReadonlyMap<string, UnitCellModel> | undefined;

  /** @param before The rows that these replace. A unit that looks the same as there keeps its cell. */
  constructor(
    { Units, FloorNames, StackNames }: StackTable,
    private readonly statusOf: StatusLookup,
    before?: TableRows,
  ) {
    this.floors = (FloorNames ?? []).map(({ Key }) => Key);
    this.stacks = (StackNames ?? []).map(({ Key }) => Key);
    this.units = this.floors.map((_, row) => Units?.[row]?.slice(0, this.stacks.length) ?? []);
    this.earlierCells = before?.cells;
  }

  /** Null where there is no unit. A status without a colour keeps none, so that its chip has the default one. */
  cellAt(row: number, column: number): UnitCellModel | null {
    const key = `${row}/${column}`;
    const unit = this.units[row]?.[column];
    const known = this.cells.get(key);
    if (!unit || known) return known ?? null;
    const fresh = unitCell(unit, this.statusOf, '');
    const earlier = this.earlierCells?.get(key);
    const cell = earlier && sameCell(fresh, earlier) ? earlier : fresh;
    this.cells.set(key, cell);
    return cell;
  }
}
