import { asOptions, leavesLeadsToChange, targetsOf } from './action-choices';

const stages = asOptions(['New', 'Viewing', 'Won'].map((Name, index) => ({ Id: index + 1, Name })));

it.each([
  [[1], { from: 'New', preset: 2, disabled: [1] }],
  [['3'], { from: 'Won', preset: 1, disabled: [3] }],
  [[null], { from: 'Single', preset: 1, disabled: [] }],
  [[2, '2'], { from: 'Viewing', preset: 3, disabled: [2] }],
  [[9, 9], { from: 'Multiple', preset: 1, disabled: [] }],
  [[1, 2], { from: 'Multiple', preset: undefined, disabled: [] }],
])('finds the targets of leads in the stages %j', (stageIds, expected) => {
  const leads = stageIds.map((StageId, Id) => ({ Id, StageId }));
  const { options, from, preset } = targetsOf(stages, leads, 'StageId');
  const disabled = options.filter(({ disable }) => disable).map(({ Value }) => Value);
  expect({ from, preset, disabled }).toEqual(expected);
});

it('offers the form unless the messages leave no lead to change', () => {
  const Collection = [{ Name: 'Harbour One', Value: ['Dana'] }];
  const blocked = { Type: 1, Collection };
  const lists = [[], [blocked, { Collection }], [blocked], [blocked, { Collection: null }]];
  expect(lists.map(leavesLeadsToChange)).toEqual([true, true, false, false]);
});
