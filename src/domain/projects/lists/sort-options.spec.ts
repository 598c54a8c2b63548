import { expect, it } from 'vitest';
import { projectOrder } from './sort-options';

const list = [
  { Id: 1, Name: 'beta', Location: 'West', LaunchDateNewDT: '2026-01-01' },
  { Id: 2, Name: 'Alpha', Location: 'West', LaunchDateNewDT: '2027-05-01' },
  { Id: 3, Name: '', Location: 'East' },
  { Id: 4, Name: 'Alpha', Location: 'North', LaunchDateNewDT: '2026-01-01' },
];

it.each([
  ['launch, newest first', 1, [2, 1, 4, 3]],
  ['place, then name', 2, [3, 4, 2, 1]],
  ['name, the nameless last', 3, [2, 4, 1, 3]],
  ['nothing when the option is unknown', 9, [1, 2, 3, 4]],
])('sorts by %s', (_, Field, ids) => {
  expect([...list].sort(projectOrder({ Field })).map(({ Id }) => Id)).toEqual(ids);
});
