import { UnitStatus } from '#core/constants/unit-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { UnitField, UnitRecord } from './records/unit-record';
import { getFieldValueByName } from './unit-fields';
import type { StatusLookup } from './unit-statuses';

/** A unit as a plan draws it. */
export interface UnitCellModel {
  Id: Id;
  Name: string;
  Type: string;
  PriceLine1: string;
  StatusId: Id;
  /** Empty, like the colour, when the organisation doesn't list the status. */
  StatusName: string;
  StatusColor: string;
  Interests: number;
  /** The unit can't be opened. */
  Inactive: boolean;
  /** Those of order 1 and 2. */
  Fields: UnitField[];
}

/** A building's cells by floor and stack; null where there is no unit. */
export type CellRows = readonly (readonly (UnitCellModel | null)[])[];

/** The cell of a unit. `plainColour` stands in for a listed status without a colour. */
export function unitCell(
  { Id, Fields, Inactive, Interests }: UnitRecord,
  statusOf: StatusLookup,
  plainColour = '#CCCCCC',
): UnitCellModel {
  const StatusId = getFieldValueByName(Fields, 'StatusId') ?? '';
  const status = statusOf(StatusId);
  return {
    Id,
    Name: getFieldValueByName(Fields, 'Name') ?? '',
    Type: getFieldValueByName(Fields, 'Type') ?? '',
    PriceLine1: getFieldValueByName(Fields, 'PriceLine1') ?? '',
    StatusId,
    StatusName: status?.Name ?? '',
    StatusColor: status ? status.Color || plainColour : '',
    Interests: Interests ?? 0,
    Inactive: !!Inactive,
    Fields: Fields?.filter(isCellField) ?? [],
  };
}

/** Whether the unit can be bought. */
export function isAvailable({ StatusId }: UnitCellModel): boolean {
  return sameId(StatusId, UnitStatus.AVAILABLE);
}

/** What a screen reader says of a unit. */
export function spokenName({ Name, StatusName, Type, PriceLine1 }: UnitCellModel): string {
  return [Name, StatusName, Type, PriceLine1].filter(Boolean).join(', ');
}

/** The new cells, with the old object wherever a unit draws as before, so that only changed units are drawn again. */
export function keepUnchangedCells(cells: CellRows, before: CellRows | undefined): CellRows {
  if (!before) return cells;
  return cells.map((floor, row) =>
    floor.map((cell, column) => {
      const old = before[row]?.[column] ?? null;
      return sameCell(cell, old) ? old : cell;
    }),
  );
}

/** Whether two cells draw alike. */
export function sameCell(a: UnitCellModel | null, b: UnitCellModel | null): boolean {
  if (!a || !b) return a === b;
  return (
    a.Id === b.Id &&
    a.StatusId === b.StatusId &&
    a.StatusName === b.StatusName &&
    a.StatusColor === b.StatusColor &&
    a.Name === b.Name &&
    a.Type === b.Type &&
    a.PriceLine1 === b.PriceLine1 &&
    a.Interests === b.Interests &&
    a.Inactive === b.Inactive &&
    a.Fields.length === b.Fields.length &&
    a.Fields.every((field, index) => sameField(field, b.Fields[index]!))
  );
}

/** A field that doesn't say whether it is static is left out. */
function isCellField({ StaticField, Order }: UnitField): boolean {
  return StaticField != null && !StaticField && (sameId(Order, 1) || sameId(Order, 2));
}

function sameField(a: UnitField, b: UnitField): boolean {
  return a.Value === b.Value && a.Prefix === b.Prefix && a.Suffix === b.Suffix && a.Icon === b.Icon;
}
