import { EmptyGuid } from '#core/constants/lead-codes';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { SelectedFilter } from '#core/models/selected-filter';
import { FilterModel } from '#domain/leads/filter-model';
import { withPreFilter } from './pre-filter';

const chips = (...ids: (string | number)[]) => ids.map((Id) => ({ Id, Name: '', selected: false }));
const fresh = new FilterModel().with({
  stage: chips('S1', 'S2'),
  tags: chips('F1', EmptyGuid),
  tasks: chips(1, 0),
  salesReps: [{ Id: 'A1', FullName: 'Ben Tan', IsActive: true }],
});

describe('withPreFilter', () => {
  // prettier-ignore
  it.each<{ state: LeadListNavState; sent: SelectedFilter; marked: unknown[] }>([
    { state: { stage: ['S9', 'S2'], tag: [EmptyGuid] }, sent: { Stage: ['S2'], Tag: [EmptyGuid] }, marked: ['S2', EmptyGuid] },
    { state: { task: [0], property: ['P1'] }, sent: { Task: [0], Property: ['P1'] }, marked: [0] },
    { state: { leadqualification: [2] }, sent: { LeadQualification: [2] }, marked: [] },
    { state: { agent: ['A1'], unassigned: true }, sent: { Agent: [EmptyGuid, 'A1'] }, marked: [] },
  ])('turns $state into $sent', ({ state, sent, marked }) => {
    const model = withPreFilter(fresh, state);
    const selected = [...model.stage, ...model.tasks, ...model.tags].filter((chip) => chip.selected);
    expect(model.selectedFilter).toEqual({ ...fresh.selectedFilter, ...sent });
    expect(selected.map(({ Id }) => Id)).toEqual(marked);
    expect(model.allSelected.map(({ Id }) => Id)).toEqual(marked);
    expect(model.salesReps).toHaveLength(state.unassigned ? 2 : 1);
  });
});
