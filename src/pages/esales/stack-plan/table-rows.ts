import type { StackTable } from '../../../domain/units/records/stack-table';
import { type CellRows, unitCell } from '../../../domain/units/unit-cell';
import type { StatusLookup } from '../../../domain/units/unit-statuses';

/** A stack plan as its table draws it. */
export interface TableRows {
  floors: readonly string[];
  stacks: readonly string[];
  /** One row for each floor, one place in it for each stack. */
  cells: CellRows;
}

/** The labels and cells of a reply. A status without a colour keeps none, so that its chip has the default one. */
export function tableRows(
  { Units, FloorNames, StackNames }: StackTable,
  statusOf: StatusLookup,
): TableRows {
  const floors = (FloorNames ?? []).map(({ Key }) => Key);
  const stacks = (StackNames ?? []).map(({ Key }) => Key);
  const cells = floors.map((_, row) =>
    stacks.map((_, column) => {
      const unit = Units?.[row]?.[column];
      return unit ? unitCell(unit, statusOf, '') : null;
    }),
  );
  return { floors, stacks, cells };
}
