import { Injectable } from '@angular/core';
import {
  openDatabase,
  openLocalStorage,
  openMemory,
  type KeyValueDriver,
} from './key-value-drivers';

/** Message of the failure when nothing can be kept on the device. */
export const StorageUnavailableMessage = 'No available storage method found.';

/** Some browsers never answer when they are asked for their database. */
const OPENING_PATIENCE = 10_000;

/** The device's store. What is asked for first is done first. */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private lasting = true;
  private readonly driver = this.open();

  /** Fails with `StorageUnavailableMessage` when values last only until the app ends. */
  async ensureLasting(): Promise<void> {
    await this.driver;
    if (!this.lasting) throw new Error(StorageUnavailableMessage);
  }

  /** The value under a key; undefined when there is none. */
  async get<T>(key: string): Promise<T | undefined> {
    return (await (await this.driver).get(key)) as T | undefined;
  }

  async set(key: string, value: unknown): Promise<void> {
    await (await this.driver).set(key, value);
  }

  async remove(key: string): Promise<void> {
    await (await this.driver).remove(key);
  }

  async clear(): Promise<void> {
    await (await this.driver).clear();
  }

  async keys(): Promise<string[]> {
    return (await this.driver).keys();
  }

  private async open(): Promise<KeyValueDriver> {
    try {
      return await inTime(openDatabase());
    } catch {
      // No database: the next place is tried.
    }
    try {
      return openLocalStorage();
    } catch {
      this.lasting = false;
      return openMemory();
    }
  }
}

function inTime<T>(opening: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(reject, OPENING_PATIENCE);
    opening.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
