import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { newGuid } from '#core/functions/ids';

/** Its value changes with each session that ends, and with each change of the stored user. */
const Mark = { session: '__nvdb/session', user: '__nvdb/user' } as const;

/** The marks as a tab has read them; null where there are none yet. */
export type SessionMarks = Readonly<Record<keyof typeof Mark, string | null>>;

/**
 * The tabs of a browser share the device's store, and so one session. The tab that ends it takes it over immediately:
 * from then on the others write and send nothing. Once the store is updated, it notifies them to read it again.
 */
@Injectable({ providedIn: 'root' })
export class SharedSession {
  private own = this.latest();

  /** Another tab has finished a sign-in, a sign-out or another change of the stored user. */
  readonly changes: Observable<void> = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key }) => key === Mark.user),
    map(() => undefined),
  );

  /** Whether the session of this tab is still the current one. A browser that clears local storage doesn't end it. */
  isCurrent(): boolean {
    const { session } = this.latest();
    return session === null || session === this.own.session;
  }

  /** Whether this tab knows the stored user as well. */
  isUpToDate(): boolean {
    return this.isCurrent() && this.latest().user === this.own.user;
  }

  /** Ends the session for all other tabs. */
  take(): void {
    this.own = { ...this.own, session: renew(Mark.session) };
  }

  /** Tells the other tabs to read the store again. */
  tell(): void {
    this.own = { ...this.own, user: renew(Mark.user) };
  }

  latest(): SessionMarks {
    return { session: read(Mark.session), user: read(Mark.user) };
  }

  /** Takes part in the session that had these marks. */
  join(marks: SessionMarks): void {
    this.own = marks;
  }
}

/** A browser without local storage has no store that tabs could share. */
function read(mark: string): string | null {
  try {
    return localStorage.getItem(mark);
  } catch {
    return null;
  }
}

/** The new value; on a full device the old one stays. */
function renew(mark: string): string | null {
  try {
    localStorage.setItem(mark, newGuid());
  } catch {
    // The other tabs notice at their next start.
  }
  return read(mark);
}
