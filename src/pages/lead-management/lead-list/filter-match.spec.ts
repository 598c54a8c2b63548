import { EmptyGuid } from '#core/constants/lead-codes';
import type { SelectedFilter } from '#core/models/selected-filter';
import { hasLeft } from './filter-match';

describe('hasLeft', () => {
  const old = {
    Id: 'L1',
    StageId: 'S1',
    AgentId: null,
    Tags: [{ Id: 'F1', Name: '' }],
    Idle: true,
  };

  // prettier-ignore
  it.each<{ filter: SelectedFilter; change: object; left: boolean }>([
    { filter: { Stage: ['S1', 'S2'] }, change: { StageId: 'S2' }, left: false },
    { filter: { Stage: ['S1'], Tag: ['F1'] }, change: { StageId: 'S2' }, left: true },
    { filter: { Stage: [] }, change: { StageId: 'S2' }, left: false },
    { filter: { Agent: [EmptyGuid] }, change: { AgentId: 'A1' }, left: true },
    { filter: { Tag: ['F1', EmptyGuid] }, change: { Idle: false }, left: false },
    { filter: { Tag: ['F1', EmptyGuid] }, change: { Idle: false, Tags: null }, left: true },
    // The service has its own reasons, such as a project that contains the lead's one.
    { filter: { Stage: ['S9'], Task: [0] }, change: { StageId: 'S2' }, left: false },
  ])('is $left under $filter after $change', ({ filter, change, left }) => {
    expect(hasLeft(filter, old, { ...old, ...change })).toBe(left);
  });
});
