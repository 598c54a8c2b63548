import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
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

it('ignores the state that the browser kept from before a reload', async () => {
  const page = await setUp();
  const kept = link.at({ id: 1 }).carry('overdue').state?.['page'];
  const state = { page: { ...kept, run: 'earlier' } };
  await TestBed.inject(Router).navigateByUrl('/tasks/1', { state });
  expect(page().state()).toBeUndefined();
});
