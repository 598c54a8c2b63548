import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MoreCardsComponent } from './more-cards.component';

/** Tells whether the end of the list is in view, as the browser does: at some time after it has looked. */
type Report = (entries: { isIntersecting: boolean }[]) => void;

afterEach(() => vi.unstubAllGlobals());

it('takes no report on the list as it was before a page arrived', async () => {
  const reports: Report[] = [];
  class Observer {
    constructor(private readonly report: Report) {}
    observe(): void {
      reports.push(this.report);
    }
    disconnect(): void {}
  }
  vi.stubGlobal('IntersectionObserver', Observer);
  vi.stubGlobal('CSS', { supports: () => true }); // jsdom has none
  const shown = signal<readonly unknown[]>([]);
  const showMore = vi.fn();
  const fixture = TestBed.createComponent(MoreCardsComponent);
  fixture.componentRef.setInput('pager', { shown, showMore });
  await fixture.whenStable();
  const early = reports.at(-1)!;

  shown.set([1, 2]);
  early([{ isIntersecting: true }]);
  await fixture.whenStable();
  early([{ isIntersecting: true }]);
  expect(showMore).not.toHaveBeenCalled();
  reports.at(-1)!([{ isIntersecting: true }]);
  expect(showMore).toHaveBeenCalledOnce();
});
