import type { UnitStatus } from '#core/constants/unit-codes';
import type { UnitRecord } from './records/unit-record';
import { getFieldValueByName } from './unit-fields';

/** What a unit is called; empty when it has no name. */
export function unitName(unit: UnitRecord | undefined): string {
  return getFieldValueByName(unit?.Fields, 'Name') ?? '';
}

/** A unit's status code; 0 when it has none. */
export function unitStatusId(unit: UnitRecord | undefined): number {
  return Number(getFieldValueByName(unit?.Fields, 'StatusId')) || 0;
}

/** The unit with another status. */
export function withStatus<Unit extends UnitRecord>(unit: Unit, status: UnitStatus): Unit {
  const Fields = unit.Fields?.map((field) =>
    field.FieldName === 'StatusId' ? { ...field, Value: String(status) } : field,
  );
  return { ...unit, Fields };
}
