/**
 * Runs a task once the browser is idle, after a second at the earliest: first the page's own requests have the network
 * to themselves. Not all phones support this.
 */
export function whenIdle(task: () => void): void {
  setTimeout(() => {
    if ('requestIdleCallback' in window) requestIdleCallback(task, { timeout: 4000 });
    else task();
  }, 1000);
}
