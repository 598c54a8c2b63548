import type { Id } from './id';

/** Announces that leads or their tasks were changed. */
export interface ChangedLeads {
  /** Which ones; none when leads were added or deleted, which concerns every list. */
  leadIds: readonly Id[];
  /** The element of the page that made the change and shows it already. */
  shownOn?: HTMLElement;
}
