import { StageTerminalStatus } from '#core/constants/lead-codes';
import { completionOf } from '../task-forms';
import { CompletionDraft } from './completion-draft';

const settings = {
  CrmStageSettings: [1, 2, 99].map((OrderNo) => ({
    Id: OrderNo,
    Name: `stage ${OrderNo}`,
    OrderNo,
    RequireNotes: OrderNo === 99,
    TerminalStatus: StageTerminalStatus.NONTERMINAL,
  })),
  CrmStatusSettings: [1, 99].map((OrderNo) => ({ Id: `T${OrderNo}`, Name: '', OrderNo })),
  CrmSettings: { LostReason: [{ Id: 'R1', Name: 'Too dear' }] },
};
const draftIn = (StageId: number) =>
  new CompletionDraft(
    completionOf({ Id: 'K1', Type: 13, BuyerId: 'L1' }, { Id: 'L1', StageId, StatusId: 'T99' }),
    settings,
  );
const sent = (draft: CompletionDraft) => draft.completion('').StageStatusDetails;

it('moves only a lead of the first stage by itself, and keeps a status that is not offered', () => {
  expect(sent(draftIn(1))).toMatchObject({ StageId: 2, StatusId: 'T99' });
  expect(sent(draftIn(2)).StageId).toBe('2');
  expect(draftIn(1).statuses.map(({ Value }) => Value)).toEqual(['T1']);
});

it('offers the first stage after the last, and never the present one', () => {
  const draft = draftIn(99);
  draft.setMoving(true);
  expect(sent(draft).StageId).toBe(1);
  expect(draft.stages.map(({ disable }) => disable)).toEqual([false, false, true]);
});

it('needs a reason only while the lead is moved to a stage that asks for one', () => {
  const draft = draftIn(2);
  draft.setMoving(true);
  expect(draft.lacksReason()).toBe(true);
  draft.setMoving(false);
  expect([draft.lacksReason(), sent(draft).StageId]).toEqual([false, '2']);
  draft.setMoving(true);
  draft.reasonId.set('R1');
  expect(draft.lacksReason()).toBe(false);
  expect(sent(draft)).toMatchObject({ StageId: 99, Remarks: 'R1' });
  draft.stageId.set(1);
  expect(sent(draft)).toMatchObject({ StageId: 1, Remarks: null });
});
