import { PageBars } from './page-bars';

describe('PageBars', () => {
  it.each([
    { names: ['A'], present: false, last: 0 },
    { names: ['A', '', ''], present: false, last: 0 },
    { names: ['', 'A', 'B', ''], present: true, last: 2 },
  ])('can go back from pages $names: $present', ({ names, present, last }) => {
    const bars = new PageBars();
    names.forEach((name) => bars.addBreadCrumb(name));
    expect(bars.breadCrumbPresent()).toBe(present);
    expect(bars.lastBreadCrumbVisibleIndex()).toBe(last);
  });

  it('renames and removes the entry of one page', () => {
    const bars = new PageBars();
    const [first, second] = ['A', 'B'].map((name) => bars.addBreadCrumb(name));
    bars.setBreadCrumb(second!, 'C');
    bars.removeBreadCrumb(first!);
    bars.removeBreadCrumb(first!);
    expect(bars.breadCrumbs()).toEqual([{ name: 'C', id: second, hide: false }]);
  });
});
