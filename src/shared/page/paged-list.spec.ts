import { TestBed } from '@angular/core/testing';
import { appendNewBy, type ListPage, PagedList, type PagedListOptions } from './paged-list';

/** The first letter is the id. */
const appendNewLetters = appendNewBy<string>(([letter]) => letter);

const create = <T>(fetch: (index: number) => Promise<ListPage<T>>, options?: PagedListOptions<T>) =>
  TestBed.runInInjectionContext(() => new PagedList(fetch, options));
const readToEnd = async (list: Pick<PagedList<unknown>, 'showMore'>) => {
  while (await list.showMore());
};

describe('PagedList', () => {
  /** What the service has, two on each page. */
  let stored: string;
  let fetch: ReturnType<typeof vi.fn<(index: number) => Promise<ListPage<string>>>>;
  let list: PagedList<string>;

  const asked = () => fetch.mock.calls.flat();
  const failOnce = () => fetch.mockRejectedValueOnce(new Error('no network'));

  beforeEach(() => {
    stored = 'abcdef';
    fetch = vi.fn((index) =>
      Promise.resolve({
        items: [...stored.slice(2 * index, 2 * index + 2)],
        total: stored.length,
      }),
    );
    list = create(fetch, { firstIndex: 0, merge: appendNewLetters });
  });

  it.each([
    ['nothing has changed', 'abcdef', [0, 1, 2]],
    ['entries have left', 'cdef', [0, 1, 2, 0, 1, 2]],
    ['all others have left', 'ab', [0, 1, 0, 1]],
    ['one has arrived', 'xabcdef', [0, 1, 2, 3, 4, 0, 1, 2, 3, 4]],
    ['the last has become the first', 'fabcde', [0, 1, 2, 3, 0, 1, 2, 3]],
  ])('is whole at its end when %s since the first page', async (_, now, pages) => {
    await list.reload();
    stored = now;
    await readToEnd(list);
    expect(list.shown().join('')).toBe(now);
    expect(list.total()).toBe(now.length);
    expect(asked()).toEqual(pages);
  });

  it('is read once more at its end, however often entries arrive', async () => {
    await list.reload();
    for (const arrival of 'xyz') {
      stored = arrival + stored;
      await list.showMore();
    }
    await readToEnd(list);
    expect(list.shown().join('')).toBe('zyxabcdef');
    expect(asked()).toEqual([0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5]);
  });

  it('keeps to the total of the first page where later ones count only themselves', async () => {
    const pages = ['ab', 'cd', 'ef'];
    fetch.mockImplementation((index) =>
      Promise.resolve({ items: [...pages[index]!], total: index ? 2 : 6 }),
    );
    await list.reload();
    await readToEnd(list);
    expect([list.shown().join(''), list.total()]).toEqual(['abcdef', 6]);
    expect(asked()).toEqual([0, 1, 2]);
  });

  it.each([
    ['an empty page', [], 9, [0, 1, 0, 1]],
    ['the last one again', ['a'], 9, [0, 1, 0, 1]],
    ['the last one again with another text', ['a, idle'], 9, [0, 1, 0, 1]],
    ['the last one again, and no totals', ['a'], undefined, [0, 1]],
  ])('ends where the service has no more and sends %s', async (_, items, total, pages) => {
    fetch.mockImplementation((index) =>
      Promise.resolve({ items: index ? items : ['a'], total, isLast: false }),
    );
    await list.reload();
    await list.showMore();
    await list.showMore();
    expect(list.shown()).toEqual(['a']);
    expect(asked()).toEqual(pages);
  });

  it('asks for a failed page again', async () => {
    await list.reload();
    failOnce();
    await list.showMore();
    expect(list.shown()).toEqual(['a', 'b']);
    await list.showMore();
    expect(asked()).toEqual([0, 1, 1]);
  });

  it('keeps its entries when a refresh fails, but not under a new filter', async () => {
    await list.reload();
    failOnce();
    await list.refresh();
    expect([list.shown().length, list.failed()]).toEqual([2, true]);

    failOnce();
    const filtered = list.reload();
    failOnce();
    await Promise.all([filtered, list.refresh()]);
    expect([list.shown(), list.lastPage(), list.isEmpty()]).toEqual([[], undefined, false]);
    await list.showMore();
    expect(list.shown()).toEqual(['a', 'b']);
  });

  it('drops a page that a reload has replaced', async () => {
    await list.reload();
    const late = list.showMore();
    stored = 'xy';
    await Promise.all([late, list.reload()]);
    expect(list.shown()).toEqual(['x', 'y']);
  });
});

describe('a list of groups', () => {
  /** Asks for groups of letters, of which `pageOf` cuts a page out of all that are stored. */
  const createGroups = (pageOf: (page: number) => readonly { all: string; letters: string }[]) =>
    create(
      (page) =>
        Promise.resolve({
          items: pageOf(page).map(({ all, letters }, name) => ({
            name,
            letters,
            total: all.length,
          })),
        }),
      {
        merge: (groups, page) =>
          (groups.length ? groups : page).map((group, at) => ({
            ...group,
            letters: (groups[at]?.letters ?? '') + (page[at]?.letters ?? ''),
          })),
        count: ({ name, letters, total }) => ({ name, loaded: letters.length, total }),
      },
    );
  const lettersOf = (list: ReturnType<typeof createGroups>) =>
    list.shown().map(({ letters }) => letters);

  it('notices an entry that has changed its group', async () => {
    let stored = ['abcd', 'x'];
    const list = createGroups((page) =>
      stored.map((all) => ({ all, letters: all.slice(2 * page - 2, 2 * page) })),
    );
    await list.reload();
    stored = ['bcd', 'ax'];
    await readToEnd(list);
    expect(lettersOf(list)).toEqual(stored);
  });

  it('goes on where a page has ended with a group', async () => {
    const pages = [
      ['ab', ''],
      ['', 'xy'],
      ['', 'z'],
    ];
    const list = createGroups((page) =>
      ['ab', 'xyz'].map((all, at) => ({ all, letters: pages[page - 1]![at]! })),
    );
    await list.reload();
    await readToEnd(list);
    expect(lettersOf(list)).toEqual(['ab', 'xyz']);
  });
});
