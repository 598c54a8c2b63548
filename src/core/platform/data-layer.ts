import { DOCUMENT, inject, Injectable } from '@angular/core';

/** What the tag manager and web analytics leave on the page. */
interface AnalyticsWindow {
  dataLayer?: object[];
  ga?: { getAll(): { get(field: string): string }[] };
}

/** The page's list of analytics records, which the tag manager reads. */
@Injectable({ providedIn: 'root' })
export class DataLayer {
  private readonly window = inject(DOCUMENT).defaultView as AnalyticsWindow | null;

  /** The id by which web analytics knows this browser; absent while its script isn't there. */
  clientId(): string | undefined {
    return this.window?.ga?.getAll?.()[0]?.get('clientId');
  }

  /** Appends records in their order. Whatever the tag manager makes of them stays here. */
  push(...records: object[]): void {
    try {
      if (this.window) (this.window.dataLayer ??= []).push(...records);
    } catch {
      // A broken tag must not stop what the user is doing.
    }
  }
}
