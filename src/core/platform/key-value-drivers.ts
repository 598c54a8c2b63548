import { clear, createStore, del, get, keys, set, type UseStore } from 'idb-keyval';

const DATABASE = '__nvdb';
const STORE = '_nvstore';

type Answer<T> = T | Promise<T>;

/** A place that keeps values under keys. What comes out is a copy of what went in. */
export interface KeyValueDriver {
  get(key: string): Answer<unknown>;
  set(key: string, value: unknown): Answer<void>;
  remove(key: string): Answer<void>;
  clear(): Answer<void>;
  keys(): Answer<string[]>;
}

/** The browser's database; fails when it can't be opened. */
export async function openDatabase(): Promise<KeyValueDriver> {
  const database = createStore(DATABASE, STORE);
  // A transaction would commit by itself once its replies have arrived. Safari freezes a page that is left, for Back:
  // one left before that would hold the database, and the next page would wait for it for good.
  const store: UseStore = (mode, use) =>
    database(mode, (values) => {
      const result = use(values);
      values.transaction.commit();
      return result;
    });
  await keys(store);
  return {
    get: (key) => get(key, store),
    set: (key, value) => set(key, value, store),
    remove: (key) => del(key, store),
    clear: () => clear(store),
    keys: () => keys<string>(store),
  };
}

/** Local storage, under names of our own; fails when the browser refuses it. */
export function openLocalStorage(): KeyValueDriver {
  const probe = `${DATABASE}/probe`;
  localStorage.setItem(probe, '');
  localStorage.removeItem(probe);
  return new TextDriver(localStorage, `${DATABASE}/${STORE}/`);
}

/** Keeps values until the app ends. */
export function openMemory(): KeyValueDriver {
  const texts = new Map<string, string>();
  return new TextDriver({
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, text) => void texts.set(key, text),
    removeItem: (key) => void texts.delete(key),
    key: (index) => [...texts.keys()][index] ?? null,
    get length() {
      return texts.size;
    },
  });
}

type TextStore = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;

/** Keeps values as JSON texts. */
class TextDriver implements KeyValueDriver {
  constructor(
    private readonly store: TextStore,
    private readonly prefix = '',
  ) {}

  get(key: string): unknown {
    const text = this.store.getItem(this.prefix + key);
    return text === null ? undefined : JSON.parse(text);
  }

  set(key: string, value: unknown): void {
    if (value === undefined) this.remove(key);
    else this.store.setItem(this.prefix + key, JSON.stringify(value));
  }

  remove(key: string): void {
    this.store.removeItem(this.prefix + key);
  }

  clear(): void {
    for (const key of this.keys()) this.remove(key);
  }

  keys(): string[] {
    return Array.from({ length: this.store.length }, (_, index) => this.store.key(index) ?? '')
      .filter((key) => key.startsWith(this.prefix))
      .map((key) => key.slice(this.prefix.length));
  }
}
