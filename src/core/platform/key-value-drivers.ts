import { createStore, delMany, get, keys, setMany, type UseStore } from 'idb-keyval';

/** The name of everything that the app keeps on a device. */
export const DATABASE = '__nvdb';
const STORE = '_nvstore';
/** Milliseconds. Some browsers never answer when they are asked for their database. */
const PATIENCE = 10_000;
/** Every tap that opens a page reads something, so a database that was silent gets this until it answers again. */
const SHORT_PATIENCE = 300;

type Answer<T> = T | Promise<T>;
/** Values under their keys. */
export type Entries = readonly (readonly [key: string, value: unknown])[];

/** A place that keeps values under keys. What comes out is a copy of what went in. */
export interface KeyValueDriver {
  get(key: string): Answer<unknown>;
  /** Writes one value after the other. When it fails, those after the first that couldn't be written are missing. */
  set(entries: Entries): Answer<void>;
  remove(keys: readonly string[]): Answer<void>;
  keys(): Answer<string[]>;
}

/** The browser's database; fails when it can't be opened. */
export async function openDatabase(): Promise<KeyValueDriver> {
  let database = createStore(DATABASE, STORE);
  let patience = PATIENCE;
  const inTime = <T>(answer: Promise<T>) =>
    new Promise<T>((resolve, reject) => {
      const timer = setTimeout(() => {
        patience = SHORT_PATIENCE;
        reject(new Error('The database is silent.'));
      }, patience);
      const hear = () => {
        patience = PATIENCE;
        clearTimeout(timer);
      };
      answer.then(resolve, reject).finally(hear);
    });
  // A transaction would commit by itself once its replies have arrived. Safari freezes a page that is left, for Back:
  // one left before that would lock the database, and the next page would wait for it forever.
  const ask: UseStore = (mode, use) => {
    const answer = database(mode, (values) => {
      const result = use(values);
      values.transaction.commit();
      return result;
    });
    return inTime(answer);
  };
  // Phones drop the connection of an app in the background, and don't always say so.
  const store: UseStore = async (mode, use) => {
    const asked = database;
    try {
      return await ask(mode, use);
    } catch (error) {
      if (!isConnectionLost(error)) throw error;
      if (database === asked) database = createStore(DATABASE, STORE);
      return ask(mode, use);
    }
  };
  await keys(store);
  return {
    get: (key) => get(key, store),
    set: (entries) =>
      setMany(
        entries.map(([key, value]) => [key, value]),
        store,
      ),
    remove: (gone) => delMany([...gone], store),
    keys: () => keys<string>(store),
  };
}

/** Whether the same request may succeed on a new connection. */
function isConnectionLost(error: unknown): boolean {
  const lost = ['InvalidStateError', 'UnknownError', 'AbortError'];
  return lost.includes((error as Error | null)?.name ?? '');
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

  set(entries: Entries): void {
    for (const [key, value] of entries)
      if (value === undefined) this.remove([key]);
      else this.store.setItem(this.prefix + key, JSON.stringify(value));
  }

  remove(keys: readonly string[]): void {
    for (const key of keys) this.store.removeItem(this.prefix + key);
  }

  keys(): string[] {
    return Array.from({ length: this.store.length }, (_, index) => this.store.key(index) ?? '')
      .filter((key) => key.startsWith(this.prefix))
      .map((key) => key.slice(this.prefix.length));
  }
}
