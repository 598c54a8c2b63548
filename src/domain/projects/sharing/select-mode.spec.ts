import { SelectMode } from './select-mode';

describe('SelectMode', () => {
  const entries = () => ['a', 'b', 'c'];

  it('keeps the order of marking, and that of the list for "all"', () => {
    const mode = new SelectMode(entries);
    for (const entry of 'cba') mode.toggle(entry);
    expect([mode.marked(), mode.allMarked()]).toEqual([['c', 'b', 'a'], true]);
    mode.toggle('b');
    expect([mode.marked(), mode.allMarked()]).toEqual([['c', 'a'], false]);
    mode.toggleAll();
    expect(mode.marked()).toEqual(['a', 'b', 'c']);
  });

  it.each([true, false])('ends with its last mark: %s', (endsWhenEmpty) => {
    const mode = new SelectMode(entries, { endsWhenEmpty });
    mode.start();
    expect(mode.isOn()).toBe(true);
    mode.toggleAll();
    mode.toggleAll();
    expect([mode.marked(), mode.isOn()]).toEqual([[], !endsWhenEmpty]);
  });
});
