import { TaskType } from '#core/constants/task-codes';
import type { TaskForm } from '#core/models/task-form';
import { OTHERS, RemarkChoice } from '../remarks/remark-choice';
import { newTaskForm } from '../task-forms';
import { TaskDraft } from './task-draft';

const others = { Value: OTHERS, Label: 'Others' };
const noAnswer = { Value: 'N1', Label: 'No answer' };
const draftOf = (form: Partial<TaskForm> = {}) =>
  new TaskDraft({ ...newTaskForm('P1', 'L1'), ...form }, new RemarkChoice([others, noAnswer]));
const at = (hours: number, minutes = 0) => ({
  date: new Date(2026, 0, 7, hours, minutes),
  valid: true,
});
const visit = {
  Type: TaskType.Appointment,
  Title: 'Visit',
  Date: '07 Jan 2026',
  StartTime: '10:00',
  EndTime: '12:00',
};

it.each([
  [0, 7, '00:07', '01:07'],
  [22, 45, '22:45', '23:45'],
  [23, 20, '23:20', '23:59'],
])('the end follows a start at %i:%i', (hours, minutes, StartTime, EndTime) => {
  const draft = draftOf(visit);
  draft.changeStart(at(hours, minutes));
  expect(draft.form()).toMatchObject({ StartTime, EndTime });
});

it('changes nothing when fields are mistyped and corrected', () => {
  const draft = draftOf(visit);
  draft.changeStart({ valid: false });
  expect(draft.isComplete()).toBe(false);
  draft.changeStart(at(10));
  draft.day.take(at(0));
  draft.chooseType(TaskType.Appointment);
  expect(draft.form()).toMatchObject(visit);
});

it('needs an end only for an appointment, and gives one to a task that becomes one', () => {
  expect(draftOf({ ...visit, EndTime: '' }).isComplete()).toBe(false);
  const call = draftOf({ ...visit, Type: TaskType.Phone, EndTime: '' });
  expect(call.isComplete()).toBe(true);
  call.chooseType(TaskType.Appointment);
  expect(call.form().EndTime).toBe('11:00');
});

it('shows a suggestion in the fields, at the present time', () => {
  const draft = draftOf();
  const suggested = { Id: 0, BuyerId: '', Type: 2, Title: 'Follow up', TaskDate: '1 Dec 2026' };
  draft.takeSuggestion({ ...suggested, Details: 'Prices' }, at(9, 5).date);
  expect(draft.day.value()).toEqual(new Date(2026, 11, 1));
  expect(draft.remark.chosen()).toBe(others);
  expect(draft.form()).toStrictEqual({
    ...newTaskForm('P1', 'L1'),
    ...{ Type: 2, Title: 'Follow up', Details: 'Prices', Date: '1 Dec 2026' },
    ...{ StartTime: '09:05', EndTime: '09:05' },
  });
});

it('replaces a typed remark by a ready-made one, and that by nothing', () => {
  const { remark } = draftOf({ Details: 'Call after six' });
  const texts = [others, noAnswer, others].map((option) => (remark.choose(option), remark.text()));
  expect(texts).toEqual(['Call after six', 'No answer', '']);
  expect(draftOf({ Details: 'No answer' }).remark.chosen()).toBe(noAnswer);
});
