import type { UnitGroup } from './records/unit-requests';
import { appendPage, keepUnchangedUnits } from './unit-groups';

const group = (Group: string, ...ids: number[]): UnitGroup => ({
  Group,
  Units: ids.map((Id) => ({ Id })),
});

describe('unit groups', () => {
  it.each([
    ['by position', [group('A', 1), group('B')], [group('', 2), group('', 3)], 'A 1,2 B 3'],
    ['with a further group', [group('A', 1)], [group('A'), group('B', 2)], 'A 1 B 2'],
    ['with a unit that is there already', [group('A', 1, 2)], [group('A', 2, 3)], 'A 1,2,3'],
    ['without lists', [{ Group: 'A', Units: null }, group('B', 1)], [group('A', 2)], 'A 2 B 1'],
  ])('appends a page %s', (_, existing, page, expected) => {
    const text = appendPage(existing, page).map(
      ({ Group, Units }) => `${Group} ${Units?.map(({ Id }) => Id).join()}`,
    );
    expect(text.join(' ')).toBe(expected);
  });

  it('replaces only the records that have changed', () => {
    const unit = (Id: number, Value = '200') => ({ Id, Fields: [{ FieldName: 'Status', Value }] });
    const existing = [unit(1), unit(2), unit(3), unit(4)];
    const fresh = [unit(2, '1'), unit(1), { ...unit(3), Interests: 1 }];
    const [kept] = keepUnchangedUnits([{ Units: existing }], [{ Units: fresh }]);
    expect(kept?.Units).toEqual(fresh);
    expect(kept?.Units?.[1]).toBe(existing[0]);
  });
});
