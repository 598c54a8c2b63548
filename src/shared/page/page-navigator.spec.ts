import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationCancel, NavigationCancellationCode, Router } from '@angular/router';
import type { Subject } from 'rxjs';
import { PageNavigator } from '#core/navigation/page-navigator';
import { pageNavigator } from './page-navigator';

@Component({ selector: 'app-form', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class FormPage {
  readonly navigator = pageNavigator();
}

afterEach(() => vi.useRealTimers());

it('goes back once and takes no input until then, but unlocks a page that stays', () => {
  vi.useFakeTimers();
  const back = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: PageNavigator, useValue: { back } }] });
  const fixture = TestBed.createComponent(FormPage);
  const { navigator } = fixture.componentInstance;
  const page = fixture.nativeElement as HTMLElement;

  navigator.back();
  navigator.back();
  expect(back).toHaveBeenCalledTimes(1);
  expect(page.inert).toBe(true);

  vi.runAllTimers();
  expect(page.inert).toBe(false);
  navigator.back();
  expect(back).toHaveBeenCalledTimes(2);

  const refusal = new NavigationCancel(1, '/', '', NavigationCancellationCode.GuardRejected);
  (TestBed.inject(Router).events as Subject<unknown>).next(refusal);
  expect(page.inert).toBe(false);
});
