import { UnitStatus } from '#core/constants/unit-codes';
import type { Id } from '#core/models/id';
import { placeAfterKey } from './grid-keys';
import type { UnitField, UnitRecord } from './records/unit-record';
import { setOpacity, towerContent, towerGrid } from './tower-grid-model';
import { keepUnchangedCells, unitCell } from './unit-cell';
import { statusLookup } from './unit-statuses';
import { cellTooltip } from './unit-tooltip/unit-tooltip-model';

const { AVAILABLE, SOLD, ON_HOLD } = UnitStatus;
const statuses = [
  { Id: SOLD, Name: 'Sold' },
  { Id: ON_HOLD, Name: 'On hold', Color: '#fcb40a' },
  { Id: String(AVAILABLE), Name: 'Available', Color: '#0a7d4c' },
];
const unit = (status: Id, ...more: UnitField[]): UnitRecord => ({
  Id: 'u1',
  Fields: [{ FieldName: 'StatusId', Value: String(status) }, ...more],
});
const cellOf = (record: UnitRecord) => unitCell(record, statusLookup(statuses));
const cellsOf = (...Units: (UnitRecord | null)[][]) => towerContent({ Units }, statuses).units;

describe("a unit's cell", () => {
  it.each([
    [AVAILABLE, 'Available', '#0a7d4c'],
    [SOLD, 'Sold', '#CCCCCC'],
    [300, '', ''],
  ])('shows the status %i as "%s" in "%s"', (status, StatusName, StatusColor) => {
    expect(cellOf(unit(status))).toMatchObject({ StatusName, StatusColor });
  });

  it('shows two free fields, and its tooltip the price as well', () => {
    const cell = cellOf(
      unit(
        SOLD,
        { FieldName: 'PriceLine1', Value: '$900', StaticField: true, Order: 1 },
        { FieldName: 'Unsaid', Value: 'x', Order: 1 },
        { FieldName: 'Third', Value: 'x', StaticField: false, Order: 3 },
        { FieldName: 'Plan', Value: 'B1', StaticField: 0, Order: '2' },
        { FieldName: 'Area', Value: '67', Suffix: 'sqm', StaticField: false, Order: 1 },
      ),
    );
    expect(cell.Fields.map(({ FieldName }) => FieldName)).toEqual(['Plan', 'Area']);
    expect(cellTooltip(cell)).toMatchObject({ Field1: '67 sqm', Field2: 'B1', Price: '$900' });
  });

  it('is replaced by an update only when it has changed', () => {
    const before = cellsOf([unit(SOLD), unit(AVAILABLE), unit(SOLD), null]);
    const update = cellsOf([
      unit(SOLD),
      unit(ON_HOLD),
      { ...unit(SOLD), Interests: 1 },
      unit(SOLD),
    ]);
    const [floor] = keepUnchangedCells(update, before);
    expect(floor).toEqual(update[0]);
    expect(floor?.map((cell, at) => cell === before[0]?.[at])).toEqual([true, false, false, false]);
  });
});

describe('a tower', () => {
  it('counts its units by status, in the order of the list', () => {
    const Units = [[unit(AVAILABLE), unit(300), null, ...Array<UnitRecord>(6).fill(unit(SOLD))]];
    const tower = towerContent({ Units, StackNames: [{ Key: '01' }, { Key: '02' }] }, statuses);
    expect(tower.headerRow).toEqual([{ name: 'S 01' }, { name: '02' }]);
    expect(tower.statusPercent).toBe(13);
    expect(tower.statusData).toMatchObject([
      { status: 'Sold', count: 6, percent: 75 },
      { status: 'Available', count: 1, percent: 13 },
    ]);
    expect(towerContent({ Units: [[null]] }, statuses).statusPercent).toBe(0);
  });

  it.each([
    [21.9, 0],
    [22, 1],
    [38.99, 1],
    [39, 2],
  ])('fits into rows of %f px %i lines', (rowHeight, noOfItemsCanBeShown) => {
    const tower = towerContent({ Units: [[null, null, null, null]] }, statuses);
    expect(towerGrid(tower, { gridWidth: 330, gridHeight: 2 * rowHeight })).toMatchObject({
      rowHeight,
      colWidth: 75,
      noOfItemsCanBeShown,
    });
  });

  it.each([
    [3.6, '10001'],
    [3.7, '10010'],
    [5.5, '10010'],
    [5.6, '10101'],
    [11, '10101'],
    [11.1, '11111'],
  ])('shows beside rows of %f px the floor labels %s', (rowHeight, shown) => {
    const labels = [...'54321'].map((name) => ({ name, opacity: 1 }));
    const opacities = setOpacity(11, rowHeight, labels).map(({ opacity }) => opacity);
    expect(opacities.join('')).toBe(shown);
  });

  it.each([
    ['ArrowDown', [0, 0], [2, 0]],
    ['ArrowRight', [0, 0], [1, 1]],
    ['ArrowLeft', [2, 0], [1, 1]],
    ['ArrowUp', [1, 1], [1, 1]],
  ] as const)('is walked past its gaps: %s from %j to %j', (key, [row, column], to) => {
    const cells = cellsOf([unit(SOLD), null], [null, unit(SOLD)], [unit(SOLD), null]);
    expect(placeAfterKey(cells, { row, column }, key)).toEqual({ row: to[0], column: to[1] });
  });
});
