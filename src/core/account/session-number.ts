import { inject, Injectable } from '@angular/core';
import { SharedSession } from '#core/platform/shared-session';

/**
 * Counts sign-ins, sign-outs and changes of organisation. Who asks for something keeps the number, and drops a reply
 * that comes in another session: it belongs to other people's data.
 */
@Injectable({ providedIn: 'root' })
export class SessionNumber {
  private readonly shared = inject(SharedSession);
  private number = 0;

  get current(): number {
    return this.number;
  }

  /** Ends the session: replies that are still on their way count no more. */
  next(): number {
    return ++this.number;
  }

  /** Whether the session with this number goes on, in other tabs too. */
  isCurrent(number: number): boolean {
    return number === this.number && this.shared.stands();
  }
}
