import { expect, it } from 'vitest';
import { EmptyGuid } from '#core/constants/lead-codes';
import { overdueLeads, pipelineLeads } from './counted-leads';

const OPEN = ['S1', 'S2'];

it.each([
  [{ StageId: 'S2' }, [], { stage: ['S2'] }],
  [{ TaskId: 1 as const }, undefined, { stage: OPEN, task: [1] }],
  [{ TagId: EmptyGuid }, ['a', 'b'], { stage: OPEN, tag: [EmptyGuid], agent: ['a', 'b'] }],
  [{ StageId: 'S1', Unassigned: true }, [], { stage: ['S1'], unassigned: true }],
])('the count %j of the agents %j opens its leads', (count, Agent, state) => {
  const filter = { Property: ['p'], Agent };
  expect(pipelineLeads(count, OPEN, filter)).toStrictEqual({ property: ['p'], ...state });
});

it('an agent’s overdue leads are theirs alone, whoever the filter names', () => {
  expect(overdueLeads('a', { Agent: ['a', 'b'] })).toStrictEqual({ agent: ['a'], task: [0] });
});
