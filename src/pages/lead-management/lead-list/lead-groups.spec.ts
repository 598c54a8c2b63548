import { groupsOf, inItsLane, withPage } from './lead-groups';

/** Groups with these totals, of which these leads have loaded. */
const groups = (...lists: [count: number, ids: string | null][]) =>
  groupsOf(
    lists.map(([Count, ids]) => ({ Count, Leads: ids ? [...ids].map((Id) => ({ Id })) : null })),
  );

describe('the pages of the lead list', () => {
  const existing = groups([4, 'ab'], [1, 'x']);

  // prettier-ignore
  it.each([
    { what: 'the rest', page: groups([9, 'cd'], [1, null]), all: groups([4, 'abcd'], [1, 'x']) },
    { what: 'a lead again', page: groups([4, 'bc']), all: groups([4, 'abc'], [1, 'x']) },
    { what: 'a lead that has changed its group', page: groups([4, 'c'], [2, 'a']), all: groups([4, 'abc'], [1, 'x']) },
    { what: 'fewer leads than were counted', page: groups([2, null], [1, null]), all: existing },
    { what: 'a further group', page: groups([4, 'c'], [1, null], [1, 'z']), all: groups([4, 'abc'], [1, 'x']) },
  ])('take a page with $what', ({ page, all }) => {
    expect(withPage(existing, page)).toEqual(all);
  });
});

it.each([
  ['stays in its place', 'S1', 'S1: a b, S2: c'],
  ['goes to the top of its new lane', 'S2', 'S1: a, S2: b c'],
  ['stays where it is while its stage has no lane', null, 'S1: a b, S2: c'],
])('a lead that was read again %s', (_, StageId, expected) => {
  const lanes = groupsOf([
    { Key: 'S1', Count: 2, Leads: [{ Id: 'a' }, { Id: 'b' }] },
    { Key: 'S2', Count: 1, Leads: [{ Id: 'c' }] },
  ]);
  const shown = inItsLane(lanes, { Id: 'b', StageId });
  const text = shown.map(({ Key, Leads }) => `${Key}: ${Leads.map(({ Id }) => Id).join(' ')}`);
  expect(text.join(', ')).toBe(expected);
  expect(shown.map(({ Count }) => Count)).toEqual(shown.map(({ Leads }) => Leads.length));
});
