/** The widgets of a tab. They outlive its body, and load only once role, filter and period are known. */
export interface HomeTab {
  /** The tab was chosen, or a filter applied. The widgets of one project are emptied, and wait for the pager's report. */
  load(): void;
  /** The user has pulled the page down. */
  refresh(): void;
}
