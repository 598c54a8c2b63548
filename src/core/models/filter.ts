import type { FilterItemType, SortDirection } from '#core/constants/list-codes';
import type { Id } from './id';
import type { SelectionItem } from './selection-item';

/** A choice of a filter; ranges and dates keep their bounds in their first value. */
export interface FilterValue {
  Id?: Id;
  Value?: string;
  Selected?: boolean;
  /** State of a switch while `Selected` is unset. */
  Default?: boolean;
  InActive?: boolean;
  ParentId?: Id;
  ParentName?: string;
  Min?: number;
  Max?: number;
  SelectedMin?: number;
  SelectedMax?: number;
  /** Bounds are money. */
  Prefix?: boolean;
  Suffix?: string;
  CultureInfo?: string;
  CurrencyCode?: string;
  CurrencySymbol?: string;
  From?: Date | string | null;
  To?: Date | string | null;
}

/** A filter of a list screen. */
export interface FilterItem {
  /** Name of the filter in requests. */
  Key: string;
  Title?: string;
  Type: FilterItemType;
  Values?: FilterValue[];
  /** The choices as last picked in the list-search modal. */
  selectedData?: SelectionItem[];
  /** Their names, for the editor. */
  selectedText?: string;
  /** The line that the editor draws after the filter. */
  divider?: 'custom' | 'default';
}

/** A sort order of a list screen. */
export interface SortOption {
  Name: string;
  Field: Id;
  Order: SortDirection;
  IsDefault?: boolean;
}

/** The filter as requests carry it, by filter key. */
export type RequestFilter = Record<string, unknown>;

/** What the filter bar reports to its screen. */
export interface FilterChange {
  filterItems: FilterItem[];
  /** The change came from the screen itself. */
  ignoreChanges: boolean;
  /** One record for each filter with a choice. */
  filterForApi: RequestFilter[];
  /** The same, in one record; absent when there is none. */
  filterForApiFormatted?: RequestFilter;
}
