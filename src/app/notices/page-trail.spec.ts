import { TestBed } from '@angular/core/testing';
import { GlobalService } from '../../core/state/global.service';
import { PageTrail } from './page-trail';

describe('PageTrail', () => {
  let trail: PageTrail;
  let globals: GlobalService;
  const open = (...names: string[]) =>
    names.forEach((name, i) => trail.change({ name: name || 'DUMMY', id: `${i}`, hide: !name }));

  beforeEach(() => {
    trail = TestBed.inject(PageTrail);
    globals = TestBed.inject(GlobalService);
  });

  it.each([
    [['A'], false, 0],
    [['A', '', ''], false, 0],
    [['', 'A', 'B', ''], true, 2],
  ])('pages %j: shown %s, the last visible one is %i', (names, shown, last) => {
    open(...names);
    TestBed.tick();
    expect(trail.showBreadCrumb()).toBe(shown);
    expect(globals.lastBreadCrumbVisibleIndex).toBe(last);
  });

  it('keeps one entry for each page', () => {
    open('A', 'B');
    open('A again');
    expect(globals.breadCrumbs.map(({ name }) => name)).toEqual(['A', 'B']);
    trail.change({ id: '0' });
    trail.change({ id: 'unknown' });
    expect(globals.breadCrumbs.map(({ name }) => name)).toEqual(['B']);
  });

  it('stays hidden for the page that asked for it, whether before or after it had opened', () => {
    open('A', 'B');
    trail.leaving();
    trail.checkAndUpdatedBreadcrumbVisibility(false);
    trail.arrived();
    expect(trail.showBreadCrumb()).toBe(false);
    trail.leaving();
    trail.arrived();
    expect(trail.showBreadCrumb()).toBe(true);
    trail.checkAndUpdatedBreadcrumbVisibility(false);
    expect(trail.showBreadCrumb()).toBe(false);
  });
});
