import type { Id } from './id';

/** Tells that leads were changed, or had their tasks changed. */
export interface ChangedLeads {
  /** Which ones; none when leads were added or deleted, which concerns every list. */
  leadIds: readonly Id[];
  /** The element of the page that made the change and shows it already. */
  shownOn?: HTMLElement;
}
