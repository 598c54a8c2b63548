import type { Page } from '@playwright/test';

/** All that the app keeps on the device, by key. */
export function stored(page: Page): Promise<Record<string, unknown>> {
  return page.evaluate(async () => {
    const done = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    const database = await done(indexedDB.open('__nvdb'));
    const store = database.transaction('_nvstore').objectStore('_nvstore');
    const [keys, values] = await Promise.all([done(store.getAllKeys()), done(store.getAll())]);
    database.close();
    return Object.fromEntries(keys.map((key, index) => [key as string, values[index] as unknown]));
  });
}
