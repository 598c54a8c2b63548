import { Injectable } from '@angular/core';

/** Keys of the lead filter's lists. */
export const FilterCacheKey = {
  PROJECT_FILTER: 'ProjectFilter',
  AGENT_FILTER: 'AgentFilter',
  SOURCE_FILTER: 'SourceFilter',
  CAMPAIGN_FILTER: 'CampaignFilter',
} as const;
export type FilterCacheKey = (typeof FilterCacheKey)[keyof typeof FilterCacheKey];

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
