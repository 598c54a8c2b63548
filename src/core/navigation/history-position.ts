/** The number of a history entry by its state, from 0 for the app's first in this tab. `AppHistory` writes it. */
export function positionOf(state: unknown): number | undefined {
  return (state as { position?: number } | null)?.position;
}

/** Whether Back from the history entry with this state stays in the app. */
export function hasEarlierPage(state: unknown): boolean {
  return (positionOf(state) ?? 0) > 0;
}
