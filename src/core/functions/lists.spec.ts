import { deepCopy, mergeFirstFields, uniqueBy } from './lists';

describe('lists', () => {
  it('copies everything that could be changed, and keeps the kind of each record', () => {
    class Filter {
      entries = [{ from: new Date(0) }];
      count() {
        return this.entries.length;
      }
    }
    const original = { filter: new Filter(), onClose: () => 1, none: null };
    const copy = deepCopy(original);
    expect(copy).toEqual(original);
    expect(copy.filter.count()).toBe(1);
    copy.filter.entries[0]!.from.setFullYear(2000);
    copy.filter.entries.pop();
    expect(original.filter.entries).toEqual([{ from: new Date(0) }]);
  });

  it('keeps the first record of each key, whole numbers first', () => {
    const records = ['10', 'b', '2', 'a', '2'].map((key, at) => ({ key, at }));
    expect(uniqueBy(records, ['key']).map(({ at }) => at)).toEqual([2, 0, 1, 3]);
  });

  it('merges the first field of each record', () => {
    expect(mergeFirstFields([{ a: 1, c: 9 }, { b: 2 }, { a: 3 }])).toEqual({ a: 3, b: 2 });
  });
});
