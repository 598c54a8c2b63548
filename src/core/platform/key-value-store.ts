import { Injectable } from '@angular/core';
import {
  DATABASE,
  type Entries,
  type KeyValueDriver,
  openDatabase,
  openLocalStorage,
  openMemory,
} from './key-value-drivers';

/** Message of the failure when nothing can be kept on the device. */
export const StorageUnavailableMessage = 'No available storage method found.';

/** Under this name local storage has the keys that a clear leaves alone, until all others are gone from the database. */
const CLEAR_NOTE = `${DATABASE}/clear`;

interface Known {
  readonly value: unknown;
  /** Set while the device lacks the value: the keys of all values that were stored together with it. */
  readonly unwritten?: readonly string[];
}

/**
 * The device's store. Operations run in the order in which they are called. A full device or a lost database is no
 * failure: what can't be read or written there is kept in memory until the app ends.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private place: 'database' | 'local storage' | 'memory' = 'database';
  private readonly driver = this.open();
  /** The driver, once an unfinished clear has ended. */
  private cleared?: Promise<KeyValueDriver>;
  /** What the app last read or wrote. */
  private known = new Map<string, Known>();

  /** Fails with `StorageUnavailableMessage` when values last only until the app ends. */
  async ensureLasting(): Promise<void> {
    await this.driver;
    if (this.place === 'memory') throw new Error(StorageUnavailableMessage);
  }

  /** The value under a key; undefined when there is none. */
  async get<T>(key: string): Promise<T | undefined> {
    const { known } = this;
    try {
      const value = await (await this.ready()).get(key);
      if (!known.get(key)?.unwritten) known.set(key, { value });
    } catch {
      // Memory takes over.
    }
    return known.get(key)?.value as T | undefined;
  }

  set(key: string, value: unknown): Promise<void> {
    return this.setAll([[key, value]]);
  }

  /**
   * Stores values that belong together. On a full device the last one is never written without the others, not even by
   * a later call.
   */
  setAll(entries: Entries): Promise<void> {
    const whole = [...this.unwrittenWith(entries), ...entries];
    return this.write(whole, (driver) => driver.set(whole));
  }

  remove(key: string): Promise<void> {
    return this.write([[key, undefined]], (driver) => driver.remove([key]));
  }

  /** Removes everything but the values under these keys. If that fails now, it is done before anything else is read. */
  async clear(staying: readonly string[] = []): Promise<void> {
    const before = this.ready();
    this.known = new Map([...this.known].filter(([key]) => staying.includes(key)));
    quietly(() => localStorage.setItem(CLEAR_NOTE, JSON.stringify(staying)));
    await this.clearAfter(before, staying).catch(() => undefined);
  }

  /** Forgets what was read and written, once another tab has emptied the store. */
  forget(): void {
    this.known = new Map();
  }

  /** What the device lacks of all that belonged to the last values under these keys. */
  private unwrittenWith(entries: Entries): Entries {
    const keys = new Set(entries.flatMap(([key]) => this.known.get(key)?.unwritten ?? []));
    for (const [key] of entries) keys.delete(key);
    return [...keys].map((key) => [key, this.known.get(key)?.value]);
  }

  private async write(
    entries: Entries,
    change: (driver: KeyValueDriver) => unknown,
  ): Promise<void> {
    const { known } = this;
    const unwritten = entries.map(([key]) => key);
    const news = new Map(entries.map(([key, value]) => [key, { value, unwritten }]));
    for (const [key, entry] of news) known.set(key, entry);
    try {
      await change(await this.ready());
    } catch (error) {
      if ((error as Error | null)?.name !== 'DataCloneError') return;
      // No device can store such a value.
      for (const key of unwritten) known.delete(key);
      throw error;
    }
    for (const [key, entry] of news)
      if (known.get(key) === entry) known.set(key, { value: entry.value });
  }

  private ready(): Promise<KeyValueDriver> {
    return this.cleared ?? this.clearAfter(this.driver);
  }

  /**
   * Removes everything but the values under these keys; without keys it finishes an earlier clear. After a failure the
   * next call tries again.
   */
  private clearAfter(
    before: Promise<unknown>,
    keysThatStay?: readonly string[],
  ): Promise<KeyValueDriver> {
    const cleared = Promise.allSettled([before]).then(async () => {
      const driver = await this.driver;
      // While another driver replaces the database, the note stays: the last user's data may still be in there.
      const isDatabase = this.place === 'database';
      const staying = keysThatStay ?? (isDatabase ? notedClear() : undefined);
      if (!staying) return driver;
      const keys = await driver.keys();
      await driver.remove(keys.filter((key) => !staying.includes(key)));
      if (isDatabase) quietly(() => localStorage.removeItem(CLEAR_NOTE));
      return driver;
    });
    cleared.catch(() => {
      if (this.cleared === cleared) this.cleared = undefined;
    });
    return (this.cleared = cleared);
  }

  private async open(): Promise<KeyValueDriver> {
    try {
      return await openDatabase();
    } catch {
      // No database: the next driver is tried.
    }
    try {
      const driver = openLocalStorage();
      this.place = 'local storage';
      return driver;
    } catch {
      this.place = 'memory';
      return openMemory();
    }
  }
}

/** The keys that an unfinished clear leaves alone; undefined when there is none. */
function notedClear(): readonly string[] | undefined {
  const note = quietly(() => localStorage.getItem(CLEAR_NOTE));
  return note ? (JSON.parse(note) as string[]) : undefined;
}

/** Where the browser refuses local storage, it has no database either: nothing is left to clear then. */
function quietly<T>(task: () => T): T | undefined {
  try {
    return task();
  } catch {
    return undefined;
  }
}
