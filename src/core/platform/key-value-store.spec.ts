import { TestBed } from '@angular/core/testing';
import { IDBFactory } from 'fake-indexeddb';
import { KeyValueStore, StorageUnavailableMessage } from './key-value-store';

const refusing = {
  open: () => {
    throw new DOMException('refused', 'SecurityError');
  },
};

function openStore(database: object, isLocalStorageOpen = true): KeyValueStore {
  vi.stubGlobal('indexedDB', database);
  if (!isLocalStorageOpen)
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('refused', 'SecurityError');
    });
  return TestBed.inject(KeyValueStore);
}

describe('KeyValueStore', () => {
  afterEach(() => {
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it.each([
    { place: 'the database', database: new IDBFactory(), isLocalStorageOpen: true },
    { place: 'local storage', database: refusing, isLocalStorageOpen: true },
    { place: 'memory', database: refusing, isLocalStorageOpen: false },
  ])('keeps values in $place, in the order of the calls', async (given) => {
    const store = openStore(given.database, given.isLocalStorageOpen);
    const value = { list: [1, 'two', { three: false }] };
    void store.set('gone', 1);
    void store.remove('gone');
    void store.set('kept', 'old');
    void store.set('kept', value);
    const kept = await store.get('kept');

    expect(kept).toEqual(value);
    expect(kept).not.toBe(value);
    expect(await store.get('gone')).toBeUndefined();
    void store.clear(['kept']);
    void store.set('new', 1);
    expect(await Promise.all(['kept', 'new'].map((key) => store.get(key)))).toEqual([value, 1]);
    void store.clear();
    expect(await store.get('kept')).toBeUndefined();
  });

  it('touches no keys of others in local storage', async () => {
    const store = openStore(refusing);
    localStorage.setItem('theirs', 'stays');
    await store.set('ours', 1);
    await store.clear();
    expect(Object.keys(localStorage)).toEqual(['theirs']);
  });

  it('says when nothing lasts', async () => {
    await expect(openStore(refusing, false).ensureLasting()).rejects.toThrow(
      StorageUnavailableMessage,
    );
  });

  it('gives up on a database that never answers', async () => {
    vi.useFakeTimers();
    const store = openStore({ open: () => ({}) });
    const written = store.set('key', 'value');
    await vi.advanceTimersByTimeAsync(10_000);
    await written;
    expect(localStorage.length).toBe(1);
  });
});
