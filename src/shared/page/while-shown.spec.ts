import {
  ChangeDetectionStrategy,
  Component,
  inject,
  signal,
  ViewContainerRef,
} from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { PageBars } from '#core/events/page-bars';
import { addBreadcrumb, drawsOwnBreadcrumbs } from './breadcrumbs';
import { fullScreen } from './full-screen';
import { reloadOnChange } from './while-shown';

@Component({ selector: 'app-wide', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class WidePage {
  readonly shown = signal('');
  readonly changes = new Subject<string>();
  readonly reload = vi.fn<(changes: readonly string[]) => unknown>();

  constructor() {
    reloadOnChange(this.changes, this.reload);
    addBreadcrumb('Lead', this.shown);
    fullScreen();
    drawsOwnBreadcrumbs();
  }
}

const open = () => TestBed.createComponent(WidePage);
const tell = (page: ReturnType<typeof open>, event: string) =>
  (page.nativeElement as HTMLElement).dispatchEvent(new Event(event));

it('leaves full screen with the last page that wants it', () => {
  const { fullScreen } = TestBed.inject(PageBars);
  const [first, next] = [open(), open()];

  tell(first, 'ionViewWillEnter');
  // Ionic announces the next page before it ends the last one.
  tell(next, 'ionViewWillEnter');
  tell(first, 'ionViewWillLeave');
  expect(fullScreen.isAsked()).toBe(true);

  tell(next, 'ionViewWillLeave');
  expect(fullScreen.isAsked()).toBe(false);
  tell(first, 'ionViewWillEnter');
  first.destroy();
  expect(fullScreen.isAsked()).toBe(false);
});

it('leaves the breadcrumbs to a page from its creation until it is covered or gone', () => {
  const { ownBreadCrumbs } = TestBed.inject(PageBars);
  const page = open();
  expect(ownBreadCrumbs.isAsked()).toBe(true);
  tell(page, 'ionViewWillEnter');
  expect(ownBreadCrumbs.isAsked()).toBe(true);
  tell(page, 'ionViewWillLeave');
  expect(ownBreadCrumbs.isAsked()).toBe(false);

  const neverShown = open();
  neverShown.destroy();
  expect(ownBreadCrumbs.isAsked()).toBe(false);
});

@Component({
  selector: 'app-outlet',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class OutletComponent {
  readonly pages = inject(ViewContainerRef);
}

it('names a page in the breadcrumbs after what it shows, also while it is covered', () => {
  const { breadCrumbs } = TestBed.inject(PageBars);
  const page =
    TestBed.createComponent(OutletComponent).componentInstance.pages.createComponent(WidePage);
  TestBed.tick();
  expect(breadCrumbs()).toMatchObject([{ name: 'Lead' }]);
  page.changeDetectorRef.detach(); // as Ionic does with a covered page
  page.instance.shown.set('Dana Koh');
  TestBed.tick();
  expect(breadCrumbs()).toMatchObject([{ name: 'Dana Koh' }]);
  page.destroy();
  expect(breadCrumbs()).toEqual([]);
});

it('reloads a covered page once it is shown again, and again after a failed reload', async () => {
  const page = open();
  const { changes, reload } = page.componentInstance;
  const comeBack = async () => {
    tell(page, 'ionViewWillLeave');
    tell(page, 'ionViewWillEnter');
    await Promise.resolve();
  };
  tell(page, 'ionViewWillLeave');
  for (const change of ['a', 'b']) changes.next(change);
  expect(reload).not.toHaveBeenCalled();

  reload.mockResolvedValueOnce(false);
  for (let time = 0; time < 3; time++) await comeBack();
  expect(reload.mock.calls).toEqual([[['a', 'b']], [['a', 'b']]]);
  changes.next('c');
  expect(reload).toHaveBeenLastCalledWith(['c']);
});
