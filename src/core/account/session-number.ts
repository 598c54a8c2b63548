import { Injectable } from '@angular/core';

/**
 * Counts sign-ins, sign-outs and changes of organisation. Who asks for something keeps the number, and drops a reply
 * that comes in another session: it belongs to other people's data.
 */
@Injectable({ providedIn: 'root' })
export class SessionNumber {
  private number = 0;

  get current(): number {
    return this.number;
  }

  /** Ends the session: replies that are still on their way count no more. */
  next(): number {
    return ++this.number;
  }

  isCurrent(number: number): boolean {
    return number === this.number;
  }
}
