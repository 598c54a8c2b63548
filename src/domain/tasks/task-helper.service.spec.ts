import { TestBed } from '@angular/core/testing';
import { SessionNumber } from '#core/account/session-number';
import { TaskListKind } from '#core/constants/task-codes';
import { ToastService } from '#core/feedback/toast.service';
import type { TaskActionItem } from '#core/models/task-card-action';
import { completionOf } from './task-forms';
import { TaskHelperService, type TaskScope } from './task-helper.service';
import { TaskModals } from './task-modals';
import { TaskQuestions } from './task-questions';
import { TaskReader } from './task-reader';

const lead = { Id: 'L1', PropertyId: 'P1' };
const task = { Id: 'K1', Type: 13, BuyerId: 'L1' };

/** The service with modals that close with these results in turn; `log` names each modal and each announcement. */
function setUp(...results: (object | undefined)[]) {
  const log: (string | TaskListKind)[] = [];
  const modal = (name: string) => () => {
    log.push(name);
    return Promise.resolve(results.shift());
  };
  const modals = Object.fromEntries(
    ['task', 'note', 'completion', 'detail'].map((name) => [name, modal(name)]),
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: TaskModals, useValue: modals },
      { provide: TaskQuestions, useValue: {} },
      { provide: ToastService, useValue: { presentToast: () => log.push('told') } },
      { provide: TaskReader, useValue: { read: (task: object) => Promise.resolve(task) } },
    ],
  });
  const helper = TestBed.inject(TaskHelperService);
  helper.onTaskCreated().subscribe(() => log.push('created'));
  helper.onTaskUpdated().subscribe(() => log.push('updated'));
  helper.onRefreshTaskList().subscribe((kind) => log.push(kind));
  const choose = (item: TaskActionItem, scope: TaskScope = 'all', Type = task.Type) =>
    helper.updateTask({ data: { data: { item } } }, { ...task, Type }, scope, lead);
  return { helper, log, choose };
}

const edit = { closeType: 'editDetail', task };
const tick = { closeType: 'completeTask', task };
const left = { closeType: 'close' };
const saved = { closeType: 'submit', resType: 'pass' };
const done = { closeType: 'submit', data: completionOf(task) };

it.each([
  ['a saved edit', [edit, saved], 'task updated detail'],
  ['an edit given up', [edit, left], 'task detail'],
  ['an edit refused for good', [edit, { ...saved, resType: 'err' }], 'task updated'],
  ['an edit whose page went', [edit, undefined], 'task'],
  ['a completion', [tick, done], 'completion updated detail'],
  ['a completion given up', [tick, left], 'completion detail'],
  ['a completion whose page went', [tick, undefined], 'completion'],
  ['a next task', [tick, { ...done, addTask: true }, saved], 'completion updated task created'],
])('goes on from the detail after %s', async (_, results, steps) => {
  const { log, choose } = setUp(...results);
  await choose('detail');
  expect(log.join(' ')).toBe(`detail ${steps}`);
});

it('reloads the list that a task came from, and edits no type that has no form', async () => {
  const { log, choose } = setUp(done, saved);
  await choose('checked', 'today');
  await choose('edit', 'overdue');
  await choose('edit', 'all', 50);
  expect(log).toEqual(['completion', TaskListKind.ToDo, 'task', TaskListKind.Overdue]);
});

it('only shows a task that a colleague has already completed, and says so', async () => {
  const { log, choose } = setUp();
  const done = { ...task, IsCompleted: true };
  vi.spyOn(TestBed.inject(TaskReader), 'read').mockResolvedValue(done);
  await choose('checked');
  expect(log).toEqual(['told', 'updated']);
});

it('returns from an e-mail to the detail once, and not after another lead or session', async () => {
  const toMail = { closeType: 'setEmailCreateView' };
  const { helper, log, choose } = setUp(toMail, left, toMail, toMail);
  await choose('detail');
  await helper.opentaskDetailFromEmail(lead);
  await helper.opentaskDetailFromEmail(lead);
  expect(log).toHaveLength(2);

  await choose('detail');
  await helper.opentaskDetailFromEmail({ Id: 'L2' });
  await helper.opentaskDetailFromEmail(lead);
  expect(log).toHaveLength(3);

  await choose('detail');
  TestBed.inject(SessionNumber).next();
  await helper.opentaskDetailFromEmail(lead);
  expect(log).toHaveLength(4);
});
