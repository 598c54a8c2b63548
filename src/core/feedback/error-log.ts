import { Injectable } from '@angular/core';
import { withoutQueries } from '#core/functions/texts';

/** Logs unhandled failures to the console of the device or browser. */
@Injectable({ providedIn: 'root' })
export class ErrorLog {
  write(message: string, stack = ''): void {
    // Links to documents carry the sign-in token in their query.
    const entry = withoutQueries([message, stack].filter(Boolean).join('\n'));
    // eslint-disable-next-line no-console
    if (entry) console.error(entry);
  }
}
