/** How a dashboard widget stands. */
export interface WidgetState<T = unknown> {
  loading: boolean;
  data: T[];
  error: boolean;
  count: number;
  title: string;
  zeroState: boolean;
}
