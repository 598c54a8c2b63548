import { DOCUMENT, inject, Injectable } from '@angular/core';
import { concatMap, filter, fromEvent, merge, startWith } from 'rxjs';
import { delay } from '#core/functions/promises';
import { AppLife } from '#core/platform/app-life';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { UserChanges } from '#domain/session/user-changes';
import { WayOut } from '#domain/session/way-out';

/** How long the store of a page that was frozen may take to answer before the page is reloaded. */
const PATIENCE = 2000;

/**
 * Keeps this tab in the session that the others are in. A page whose session has ended stays blank until it has
 * followed, even one that the browser kept in memory and shows again after Back.
 */
@Injectable({ providedIn: 'root' })
export class SessionFollower {
  private readonly document = inject(DOCUMENT);
  private readonly appLife = inject(AppLife);
  private readonly shared = inject(SharedSession);
  private readonly globals = inject(GlobalService);
  private readonly user = inject(UserChanges);
  private readonly wayOut = inject(WayOut);

  /** Called once, at start. */
  followOtherTabs(): void {
    this.pageMoves('pagehide').subscribe(() => this.show(false));
    merge(this.shared.changes, this.appLife.resumed, this.pageMoves('pageshow'))
      .pipe(
        startWith(undefined), // something may have happened while the app started
        // One after the other: the next may not show the page while the last still leads away from it.
        concatMap(() => this.follow()),
      )
      .subscribe();
  }

  /** The browser keeps the page in memory, or shows it again from there. */
  private pageMoves(event: 'pagehide' | 'pageshow') {
    return fromEvent<PageTransitionEvent>(this.document.defaultView!, event).pipe(
      filter(({ persisted }) => persisted),
    );
  }

  private async follow(): Promise<void> {
    if (this.shared.isCurrent()) {
      this.show(true);
      void this.takeNewToken();
      return;
    }
    this.show(false);
    // A hidden tab waits until it is looked at: by then the others have done with the store.
    if (this.document.visibilityState === 'hidden') return;
    const marks = this.shared.latest();
    if (await this.hasNextUser()) return this.document.location.reload();
    this.shared.join(marks);
    this.globals.forgetStored();
    if (this.globals.User) await this.wayOut.followOtherTab();
    this.show(true);
  }

  /** Each new password ends the old token. */
  private async takeNewToken(): Promise<void> {
    if (this.shared.isUpToDate()) return;
    const marks = this.shared.latest();
    const user = await this.globals.dbget(Stored.User);
    if (!this.shared.isCurrent()) return; // this may be the next user
    this.shared.join(marks);
    this.user.changeInMemory({ Password: user?.Password });
  }

  private hasNextUser(): Promise<boolean> {
    const reading = this.globals.dbget(Stored.User).then((user) => !!user);
    return Promise.race([reading, delay(PATIENCE).then(() => true)]);
  }

  private show(shown: boolean): void {
    this.document.documentElement.style.opacity = shown ? '' : '0';
  }
}
