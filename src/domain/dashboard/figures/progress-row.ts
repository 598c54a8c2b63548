/** A row of a ranked list of progress bars. */
export interface ProgressRow {
  /** 0: none. */
  Rank?: number;
  Name?: string;
  DisplayText?: string;
  /** How far the bar is filled, from 0 to 1. */
  Value: number;
  /** "you" marks the user's own row. */
  Tags?: readonly string[] | null;
  /** The row is marked as the best when it ranks first. */
  showBest?: boolean;
  /** A group header above the row. */
  group?: string;
  /** The lines that show when the row is expanded. */
  details?: readonly { Name: string; Value: string | number }[] | null;
}
