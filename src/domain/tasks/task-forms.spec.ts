import type { LeadTask } from '#core/models/lead-task';
import { audioOfEntry } from './call-log';
import { completionOf, noteFormOf, reopeningOf, taskFormOf, withCard } from './task-forms';

const lead = { Id: 'L1', PropertyId: 'P1', StageId: 2, StatusId: 3 };
const task: LeadTask = { Id: 'K1', Type: 13, BuyerId: 'L1' };

it.each([
  ['2024-03-05T14:30:00', '14:30'],
  ['2024-03-05T00:07:59Z', '00:07'],
  ['2026-03-08T02:30:00', '02:30'],
  ['2024-03-05', ''],
  ['2024-03-05Tsoon', ''],
  [null, ''],
])('an edit sends the start %s back as "%s"', (StartTime, sent) => {
  expect(taskFormOf({ ...task, StartTime }).StartTime).toBe(sent);
});

it('takes the project of a task from the task, and that of a note from the lead', () => {
  const own = { ...task, PropertyId: 'P2' };
  expect([taskFormOf(own, lead), taskFormOf(task, lead)]).toMatchObject([
    { PropertyId: 'P2' },
    { PropertyId: 'P1' },
  ]);
  expect([noteFormOf(own, lead), noteFormOf(own)]).toMatchObject([
    { PropertyId: 'P1' },
    { PropertyId: 'P2' },
  ]);
});

it.each([
  ['the task', { BuyerStageId: 'S1', BuyerStatusId: 'T1' }, lead, ['S1', 'T1', 'S1']],
  ['the lead', { BuyerStageId: '' }, lead, ['2', '3', 2]],
  ['nothing', {}, undefined, ['', '', null]],
])('a completion starts from %s', (_, recorded, given, [StageId, StatusId, LeadStageId]) => {
  const place = { BuyerId: 'L1', StageId, StatusId, Remarks: null };
  const done = { ...task, ...recorded };
  expect(completionOf(done, given).StageStatusDetails).toStrictEqual({ ...place, LeadStageId });
  expect(reopeningOf(done, given).StageStatusDetails).toStrictEqual(place);
});

it('keeps a lead’s stage and a bookmark that a task’s detail doesn’t name', () => {
  const card = { ...task, BuyerStageId: 'S1', Bookmarked: true, Details: 'Old' };
  expect(withCard(task, card)).toEqual({ ...task, BuyerStageId: 'S1', Bookmarked: true });
  expect(withCard({ ...task, BuyerStageId: null }, card)).toMatchObject({ BuyerStageId: 'S1' });
  expect(withCard({ ...task, BuyerStageId: 'S2' }, card)).toMatchObject({ BuyerStageId: 'S2' });
  expect(reopeningOf(withCard(task, card, lead), lead).StageStatusDetails.StageId).toBe('2');
});

it.each([
  ['{"Direction":"call-out","CallStatus":"Answered"}', 'Outbound', 'Answered'],
  ['{}', 'Inbound', undefined],
  ['Rang twice', 'Call', undefined],
  ['null', 'Call', undefined],
  ['12', 'Call', undefined],
  [null, 'Call', undefined],
])('the call log %s is headed "%s"', (Details, heading, status) => {
  const { title, tag } = audioOfEntry({ ...task, Details }, 'Call');
  expect([title, tag]).toEqual([heading, status]);
});
