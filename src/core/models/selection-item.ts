import type { ListType } from '#core/constants/list-codes';
import type { Id } from './id';

/** An entry of a pick list. */
export interface SelectionItem {
  value: Id;
  text: string;
  /** The current choice, or ticked. */
  checked?: boolean;
  /** The `value` of the group that the entry belongs to; a group has none. */
  parentId?: Id;
  parentName?: string;
  /** Shown, but can't be chosen. */
  disable?: boolean;
  /** Drawn paler; can be ticked all the same. */
  greyed?: boolean;
  /** A group that folds open and shut. */
  collapsible?: boolean;
  /** Whether a collapsible group is open. */
  expand?: boolean;
  /** Some but not all entries of the group are ticked. */
  intermediate?: boolean;
}

/** The result of the list-search modal; without `data` nothing was touched. */
export interface ListSearchResult<T = SelectionItem[]> {
  data?: {
    type: ListType;
    /** Empty after a change: no restriction. */
    selectedData: T;
    category?: unknown;
  };
}
