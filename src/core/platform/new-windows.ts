import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** New windows of a browser. */
@Injectable({ providedIn: 'root' })
export class NewWindows {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly refusals = new Subject<string>();

  /** Addresses that the browser hasn't opened: it does so only during a tap, or for a short while after it. */
  readonly refused = this.refusals.asObservable();

  open(address: string): void {
    if (!this.opens(address)) this.refusals.next(address);
  }

  /** Opens an address during a tap, and returns whether the browser did so. */
  opens(address: string): boolean {
    // With "noopener" there would be no way to know whether it opened.
    const opened = this.window.open(address, '_blank');
    if (opened) opened.opener = null;
    return !!opened;
  }
}
