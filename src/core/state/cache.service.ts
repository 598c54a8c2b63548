import { Injectable } from '@angular/core';

/** Keeps lists that are costly to fetch until the user or organisation changes. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  private readonly nvCache = new Map<string, unknown>();

  get<T>(key: string): T | undefined {
    return this.nvCache.get(key) as T | undefined;
  }

  set(key: string, value: unknown): void {
    this.nvCache.set(key, value);
  }

  clear(): void {
    this.nvCache.clear();
  }
}
