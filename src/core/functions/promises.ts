/** Milliseconds until a request that failed in the background is sent again. */
export const RETRY_PAUSE = 30_000;

/** Resolves after the given time. */
export function delay(milliseconds = 200): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

/** Whether a task succeeds; the reason for a failure is dropped. */
export function succeeds(task: Promise<unknown>): Promise<boolean> {
  return task.then(
    () => true,
    () => false,
  );
}
