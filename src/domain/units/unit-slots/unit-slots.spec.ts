import { markChosen } from './unit-search-data';
import { UnitSlots } from './unit-slots';

describe('unit slots', () => {
  it('count empty slots in the order, stop at the limit, and move up after a removal', () => {
    const slots = new UnitSlots(3, [{ UnitId: 'a' }, {}]);
    expect(slots.changed()).toBe(false);
    slots.add();
    slots.add();
    const [first, , third] = slots.rows();
    slots.fill(third!, { UnitId: 'b' });
    expect([slots.rows().length, slots.isFull(), slots.changed()]).toEqual([3, true, true]);
    expect(slots.chosen()).toEqual([
      { UnitId: 'a', Priority: 0 },
      { UnitId: 'b', Priority: 2 },
    ]);
    slots.remove(first!);
    expect(slots.chosen()).toEqual([{ UnitId: 'b', Priority: 1 }]);
  });

  const second = [{ UnitId: 'b', Priority: 1 }];
  it.each([
    ['nothing while the form has no unit', [], 'a', [undefined, undefined]],
    ['a chosen unit with its position', second, null, [undefined, 'in 2']],
    ['the current unit, chosen or not', second, 'a', ['Current Selection', 'in 2']],
    ['the current unit before its position', second, 'b', [undefined, 'Current Selection']],
  ])('the search marks %s', (_, SelectedUnitId, UnitId, tags) => {
    const data = { PropertyId: 'p', SelectedUnitId, UnitId };
    const marked = markChosen([{ UnitId: 'a' }, { UnitId: 'b' }], data, (n) => `in ${n}`);
    expect(marked.map((unit) => unit.IsSelected && unit.SelectedIndxStr)).toEqual(tags);
  });
});
