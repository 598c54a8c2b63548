import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { NavigationCancel, Router } from '@angular/router';
import type { Subject } from 'rxjs';
import { PageBars } from '#core/events/page-bars';
import { NvBreadcrumbComponent } from './breadcrumb.component';

describe('NvBreadcrumbComponent', () => {
  /** Opens pages of these names; those without one are hidden. */
  async function openPages(...names: string[]) {
    const historyGo = vi.fn();
    TestBed.configureTestingModule({
      providers: [{ provide: Location, useValue: { historyGo } }],
    });
    const bars = TestBed.inject(PageBars);
    names.forEach((name) => bars.addBreadCrumb(name));
    const fixture = TestBed.createComponent(NvBreadcrumbComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    return { fixture, bars, historyGo, page };
  }

  it('goes back over every page after the tapped one, hidden ones too', async () => {
    const { fixture, bars, historyGo, page } = await openPages('A', '', 'B', '', 'C');
    expect([...page.querySelectorAll('button')].map((b) => b.textContent.trim())).toEqual([
      'A',
      'B',
    ]);

    page.querySelector('button')!.click();
    await fixture.whenStable();
    expect(historyGo).toHaveBeenCalledExactlyOnceWith(-4);
    expect(bars.breadCrumbs().map(({ name }) => name)).toEqual(['A']);
    expect(page.textContent.trim()).toBe('');

    // A form on one of those pages has kept it open.
    const refusal = new NavigationCancel(1, '/', '');
    (TestBed.inject(Router).events as Subject<unknown>).next(refusal);
    await vi.waitFor(() => expect(bars.breadCrumbs()).toHaveLength(5));
  });

  it('shows nothing while there is nowhere to go back to', async () => {
    const { page } = await openPages('A', '', '');
    expect(page.textContent.trim()).toBe('');
  });
});
