import type { WidgetState } from '#domain/dashboard/widget-state';

/**
 * The widgets of a tab. They stay when the tab's content is destroyed, and load only once role, filter and period are
 * known.
 */
export interface HomeTab {
  /** Those that count leads or their tasks. */
  readonly leadWidgets: readonly Pick<WidgetState<unknown>, 'refresh'>[];
  /** Those that count units. */
  readonly unitWidgets: readonly Pick<WidgetState<unknown>, 'refresh'>[];
  /** The tab was chosen, or a filter applied. The widgets of one project are emptied, and wait for the pager's report. */
  load(): void;
  /** The user has pulled the page down, or a new day has begun. */
  refresh(): void;
}
