import { inject, Injectable } from '@angular/core';
import { SharedSession } from '#core/platform/shared-session';

/**
 * Counts sign-ins, sign-outs and changes of organisation. Whoever sends a request remembers the number, and drops a
 * reply that comes in another session: it is other people's data.
 */
@Injectable({ providedIn: 'root' })
export class SessionNumber {
  private readonly shared = inject(SharedSession);
  private number = 0;

  get current(): number {
    return this.number;
  }

  /** Ends the session: replies that are still to come are ignored. */
  next(): number {
    return ++this.number;
  }

  /** Whether the session with this number is still the current one, in other tabs too. */
  isCurrent(number: number): boolean {
    return number === this.number && this.shared.isCurrent();
  }
}
