import { UnitStatus } from '#core/constants/unit-codes';
import type { UnitCellModel } from '#domain/units/unit-cell';

/** A free and a sold unit, which together have every kind of text that a cell shows. */
export const sampleCells = [UnitStatus.AVAILABLE, UnitStatus.SOLD].map(
  (StatusId): UnitCellModel => ({
    Id: StatusId,
    Name: '#0123456789',
    Type: 'Type',
    PriceLine1: '$1,234,567,890',
    StatusId,
    StatusName: 'Status',
    StatusColor: '',
    Interests: 0,
    Inactive: false,
    Fields: [{ FieldName: 'Area', Value: '0123456789', Icon: 'owicon-area' }],
  }),
);
