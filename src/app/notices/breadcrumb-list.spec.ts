import { TestBed } from '@angular/core/testing';
import { GlobalService } from '#core/state/global.service';
import { BreadcrumbList } from './breadcrumb-list';

describe('BreadcrumbList', () => {
  let breadcrumbs: BreadcrumbList;
  let globals: GlobalService;
  const open = (...names: string[]) =>
    names.forEach((name, i) =>
      breadcrumbs.change({ name: name || 'DUMMY', id: `${i}`, hide: !name }),
    );

  beforeEach(() => {
    breadcrumbs = TestBed.inject(BreadcrumbList);
    globals = TestBed.inject(GlobalService);
  });

  it.each([
    [['A'], false, 0],
    [['A', '', ''], false, 0],
    [['', 'A', 'B', ''], true, 2],
  ])('pages %j: shown %s, the last visible one is %i', (names, shown, last) => {
    open(...names);
    TestBed.tick();
    expect(breadcrumbs.showBreadCrumb()).toBe(shown);
    expect(globals.lastBreadCrumbVisibleIndex).toBe(last);
  });

  it('keeps one entry for each page', () => {
    open('A', 'B');
    open('A again');
    expect(globals.breadCrumbs.map(({ name }) => name)).toEqual(['A', 'B']);
    breadcrumbs.change({ id: '0' });
    breadcrumbs.change({ id: 'unknown' });
    expect(globals.breadCrumbs.map(({ name }) => name)).toEqual(['B']);
  });

  it('stays hidden for the page that asked for it, whether before or after it had opened', () => {
    open('A', 'B');
    breadcrumbs.leaving();
    breadcrumbs.checkAndUpdatedBreadcrumbVisibility(false);
    breadcrumbs.arrived();
    expect(breadcrumbs.showBreadCrumb()).toBe(false);
    breadcrumbs.leaving();
    breadcrumbs.arrived();
    expect(breadcrumbs.showBreadCrumb()).toBe(true);
    breadcrumbs.checkAndUpdatedBreadcrumbVisibility(false);
    expect(breadcrumbs.showBreadCrumb()).toBe(false);
  });
});
