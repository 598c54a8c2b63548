import { Observable } from 'rxjs';

/**
 * Emits once the browser is idle, after a second at the earliest: first the page's own requests have the network to
 * themselves. Not all phones support this.
 */
const idle = new Observable<void>((observer) => {
  const emit = () => {
    observer.next();
    observer.complete();
  };
  setTimeout(() => {
    if ('requestIdleCallback' in window) requestIdleCallback(emit, { timeout: 4000 });
    else emit();
  }, 1000);
});

/** For `delayWhen`: delays an event until the browser is idle. */
export const untilIdle = () => idle;
