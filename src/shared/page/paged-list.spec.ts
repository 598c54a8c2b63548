import { TestBed } from '@angular/core/testing';
import { appendNewBy, type ListPage, PagedList, type PagedListOptions } from './paged-list';

const appendNewLetters = appendNewBy<string>((letter) => letter);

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

  it('ends where the service has fewer entries than it says', async () => {
    fetch.mockImplementation((index) => Promise.resolve({ items: index ? [] : ['a'], total: 9 }));
    await list.reload();
    await readToEnd(list);
    expect(asked()).toEqual([0, 1, 0, 1]);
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

it('a list of groups notices an entry that has changed its group', async () => {
  let stored = ['abcd', 'x'];
  const list = create(
    (page) =>
      Promise.resolve({
        items: stored.map((all, name) => ({
          name,
          letters: all.slice(2 * page - 2, 2 * page),
          total: all.length,
        })),
      }),
    {
      merge: (groups, page) =>
        page.map((group, at) => ({
          ...group,
          letters: (groups[at]?.letters ?? '') + group.letters,
        })),
      count: ({ name, letters, total }) => ({ name, loaded: letters.length, total }),
    },
  );
  await list.reload();
  stored = ['bcd', 'ax'];
  await readToEnd(list);
  expect(list.shown().map(({ letters }) => letters)).toEqual(stored);
});
