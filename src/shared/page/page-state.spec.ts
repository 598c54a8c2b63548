import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { SessionNumber } from '#core/account/session-number';
import { PageLink } from '#core/navigation/page-link';
import { PageNavigator } from '#core/navigation/page-navigator';
import { pageState } from './page-state';

const link = new PageLink<string, 'id'>('tasks/:id');

@Component({ selector: 'app-tasks', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class TasksPage {
  readonly reopened: string[] = [];
  readonly state = pageState(link, (state) => this.reopened.push(state));
}

async function setUp() {
  const routes = [{ path: link.path, component: TasksPage }];
  TestBed.configureTestingModule({ providers: [provideRouter(routes)] });
  const harness = await RouterTestingHarness.create();
  return () => harness.routeDebugElement?.componentInstance as TasksPage;
}

it('gives a page its state, and a new one when it is opened again', async () => {
  const page = await setUp();
  const navigator = TestBed.inject(PageNavigator);
  await navigator.open(link.at({ id: 'a/b' }), 'overdue');
  expect([page().state(), page().reopened]).toEqual(['overdue', []]);
  await navigator.open(link.at({ id: 'a/b' }), 'today');
  expect([page().state(), page().reopened]).toEqual(['today', ['today']]);
});

it.each([
  { from: 'before a reload', change: { run: 'earlier' } },
  { from: 'the last user', change: {} },
])('ignores the state that the browser kept from $from', async ({ change }) => {
  const page = await setUp();
  const session = TestBed.inject(SessionNumber);
  const kept = link.at({ id: 1 }).carry('overdue', session.current).state?.['page'];
  if (!('run' in change)) session.next();
  await TestBed.inject(Router).navigateByUrl('/tasks/1', {
    state: { page: { ...kept, ...change } },
  });
  expect(page().state()).toBeUndefined();
});
