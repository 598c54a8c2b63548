import { TestBed } from '@angular/core/testing';
import { IDBDatabase, IDBFactory } from 'fake-indexeddb';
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
  TestBed.resetTestingModule();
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
    expect(Object.keys(localStorage)).toEqual(['theirs', '__nvdb/clear']);
  });

  it('keeps nothing of a user who was signed out while the database was lost', async () => {
    const database = new IDBFactory();
    await openStore(database).set('User', 'Ann');
    const instead = openStore(refusing);
    await instead.clear();
    await instead.set('User', 'Ben');
    expect(await openStore(refusing).get('User')).toBe('Ben');
    expect(await openStore(database).get('User')).toBeUndefined();
  });

  it('fails when nothing can be stored permanently', async () => {
    await expect(openStore(refusing, false).ensureLasting()).rejects.toThrow(
      StorageUnavailableMessage,
    );
  });

  it('waits once for a database that stops answering, and goes on with the known values', async () => {
    const store = openStore(new IDBFactory());
    await store.set('key', 'value');
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    vi.spyOn(IDBDatabase.prototype, 'transaction').mockReturnValue({
      objectStore: () => ({ get: () => ({}), transaction: { commit: () => undefined } }),
    } as unknown as IDBTransaction);
    for (const wait of [10_000, 300]) {
      const value = store.get('key');
      await vi.advanceTimersByTimeAsync(wait);
      expect(await value).toBe('value');
    }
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
