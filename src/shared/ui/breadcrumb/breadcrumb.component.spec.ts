import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { GlobalService } from '#core/state/global.service';
import { NvBreadcrumbComponent } from './breadcrumb.component';

describe('NvBreadcrumbComponent', () => {
  /** Opens pages of these names; those without one are hidden. */
  async function openPages(...names: string[]) {
    const historyGo = vi.fn();
    TestBed.configureTestingModule({
      providers: [{ provide: Location, useValue: { historyGo } }],
    });
    const global = TestBed.inject(GlobalService);
    global.breadCrumbs = names.map((name, i) => ({ name, id: `${i}`, hide: !name }));
    global.lastBreadCrumbVisibleIndex = names.lastIndexOf(names.filter(Boolean).at(-1)!);
    const fixture = TestBed.createComponent(NvBreadcrumbComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    return { fixture, global, historyGo, page };
  }

  it('goes back over every page after the tapped one, hidden ones too', async () => {
    const { fixture, global, historyGo, page } = await openPages('A', '', 'B', '', 'C');
    expect([...page.querySelectorAll('button')].map((b) => b.textContent.trim())).toEqual([
      'A',
      'B',
    ]);

    page.querySelector('button')!.click();
    await fixture.whenStable();
    expect(historyGo).toHaveBeenCalledExactlyOnceWith(-4);
    expect(global.breadCrumbs.map(({ name }) => name)).toEqual(['A']);
    expect(page.textContent.trim()).toBe('');
  });

  it('shows nothing while there is nowhere to go back to', async () => {
    const { page } = await openPages('A', '', '');
    expect(page.textContent.trim()).toBe('');
  });
});
