import type { SelectionItem } from '#core/models/selection-item';
import { findEntries, findInGroups } from './entry-search';
import { TickTree } from './tick-tree';

const north = { value: 'N', text: 'North' };
const south = { value: 2, text: 'South' };
const alder = { value: 10, text: 'Alder Court', parentId: 'N', parentName: 'North' };
const haven = { value: 11, text: 'Haven', parentId: 'N', parentName: 'North' };
/** The same project again, under another group; the service sends this group's id as text. */
const southAlder = { ...alder, parentId: '2', parentName: 'South' };
const places = [north, alder, haven, south, southAlder];

function ticking(...ticked: SelectionItem[]): TickTree {
  return TickTree.of(
    places.map((entry) => ({ ...entry, checked: ticked.includes(entry) })),
    true,
  );
}

describe('TickTree', () => {
  it.each<[string, TickTree, string[]]>([
    ['no ticks', ticking(), ['none', 'none', 'none', 'none', 'none', 'none']],
    ['one of a group', ticking(alder), ['some', 'some', 'all', 'none', 'none', 'none']],
    ['a tick on a group alone', ticking(north), ['none', 'none', 'none', 'none', 'none', 'none']],
    [
      'a mixed group, tapped',
      ticking(alder).toggle(north),
      ['some', 'all', 'all', 'all', 'none', 'none'],
    ],
    [
      'a full group, tapped',
      ticking(alder, haven, southAlder).toggle(north),
      ['some', 'none', 'none', 'none', 'all', 'all'],
    ],
    [
      'one taken out of all',
      ticking().setAll(true).toggle(haven),
      ['some', 'some', 'all', 'none', 'all', 'all'],
    ],
    [
      'the last one',
      ticking(alder, haven).toggle(south),
      ['all', 'all', 'all', 'all', 'all', 'all'],
    ],
  ])('%s', (_, ticks, expected) => {
    expect([ticks.extent, ...places.map((entry) => ticks.at(entry))]).toEqual(expected);
  });

  it('names what is ticked and what is not, without the groups', () => {
    const ticks = ticking(alder);
    expect(ticks.ticked).toMatchObject([alder]);
    expect(ticks.unticked).toMatchObject([haven, southAlder]);
  });

  it('has no groups in a flat list, whatever its entries belong to', () => {
    const ticks = TickTree.of([alder, haven, north]).toggle(north).toggle(alder);
    expect(ticks.ticked).toEqual([alder, north]);
  });
});

describe('search in a pick list', () => {
  it.each([
    ['ALDER', [north, alder, south, southAlder]],
    ['court so', [south, southAlder]],
    ['haven ', [north, haven]],
    ['north', [north, alder, haven]],
    ['west', []],
  ])('"%s" finds entries under their groups', (search, expected) => {
    expect(findInGroups(places, search)).toEqual(expected);
  });

  it('looks at the text alone in a flat list', () => {
    expect(findEntries(places, ' north')).toEqual([north]);
  });
});
