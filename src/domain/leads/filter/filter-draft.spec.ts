import type { Id } from '#core/models/id';
import { type FilterFields, FilterModel } from '../filter-model';
import { FilterDraft, type ListKey } from './filter-draft';

const source = (Id: number, ...AttributeArray: string[]) => ({
  Id,
  Value: `S${Id}`,
  AttributeArray,
});
const agent = (Id: number) => ({ Id, FullName: `A${Id}` });
const hot = { Id: 'T1', Name: 'Hot' };
const model = new FilterModel().with({
  status: [hot, { Id: 'T2', Name: 'Cold' }],
  projects: ['P1', 'P2', 'P3'].map((Id) => ({ Id, Name: Id })),
  salesReps: [agent(1), agent(2), agent(3)],
  sources: [source(1), source(2, 'p1', 'p2'), source(3, 'p3'), source(4, 'p2')],
  campaigns: undefined,
});

const draftOf = (changes: Partial<FilterFields> = {}) => FilterDraft.of(model.with(changes));
const choose = (draft: FilterDraft, key: ListKey, ...ids: Id[]) =>
  draft.withChoice(
    key,
    draft.offered(key).filter(({ value }) => ids.includes(value)),
  );

describe('FilterDraft', () => {
  it('posts the chips and the lists, and leaves out what is not offered or chosen completely', () => {
    const selectedFilter = { Property: ['P1', 'P2', 'P3'], Agent: ['2'], Tag: ['gone'] };
    const draft = draftOf({ selectedFilter }).withChip('Status', hot);
    expect(draft.applied().selectedFilter).toEqual({ Status: ['T1'], Agent: [2], Source: [] });
    expect([draft.summary('Property'), draft.summary('Agent')]).toEqual([undefined, 'A2']);
    expect(draft.applied().isFilterApplied()).toBe(2);
    expect(model.status[0]?.selected).toBeUndefined();
  });

  it('takes a chip back at the second tap', () => {
    const { model: after } = draftOf().withChip('Status', hot).withChip('Status', hot);
    expect([after.allSelected, after.selectedFilter.Status]).toEqual([[], []]);
  });

  it('offers a source of two chosen projects once, before the general ones', () => {
    const draft = choose(draftOf(), 'Property', 'P1', 'P2');
    expect(draft.offered('Source').map(({ value }) => value)).toEqual([2, 4, 1]);
    expect(choose(draft, 'Source', 1, 2, 4).applied().selectedFilter.Source).toEqual([2, 4, 1]);
  });

  it('drops a source that the new projects lack, but not one that it opened with', () => {
    const draft = draftOf({ selectedFilter: { Property: ['P1'], Source: [1, 3] } });
    expect(draft.summary('Source')).toBe('S1, S3');
    expect(choose(draft, 'Property', 'P2').summary('Source')).toBe('S1');
  });

  it('clears all but the projects to keep', () => {
    const draft = draftOf({ selectedFilter: { Property: ['P1'], Agent: [1] } });
    const cleared = draft.withChip('Status', hot).cleared(draft.chosen.Property).applied();
    expect(cleared.selectedFilter).toEqual({ Status: [], Property: ['P1'], Agent: [], Source: [] });
    expect(cleared.allSelected).toEqual([]);
  });
});
