import { DOCUMENT, inject, Injectable } from '@angular/core';
import { merge } from 'rxjs';
import { delay } from '#core/functions/promises';
import { AppLife } from '#core/platform/app-life';
import { type SessionMarks, SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { UserChanges } from '#domain/session/user-changes';
import { WayOut } from '#domain/session/way-out';

/** How long the store of a page that was frozen may take to answer before the page is reloaded. */
const PATIENCE = 2000;

/**
 * Keeps this tab in the session that the others are in. A page whose session has ended stays blank until it has followed,
 * be it one that the browser kept in memory and shows again after Back.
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
    const { defaultView: window } = this.document;
    window?.addEventListener('pagehide', ({ persisted }) => {
      if (persisted) this.show(false);
    });
    window?.addEventListener('pageshow', ({ persisted }) => {
      if (persisted) void this.follow();
    });
    merge(this.shared.changes, this.appLife.resumed).subscribe(() => void this.follow());
  }

  private async follow(): Promise<void> {
    const marks = this.shared.latest();
    if (this.shared.stands()) {
      this.show(true);
      return this.takeNewToken(marks);
    }
    this.show(false);
    // A hidden tab waits until it is looked at: by then the others have done with the store.
    if (!this.appLife.inFront()) return;
    if (await this.hasNextUser()) return this.document.location.reload();
    this.shared.join(marks);
    if (this.globals.User) await this.wayOut.followOtherTab();
    this.show(true);
  }

  /** Each new password ends the old token. */
  private async takeNewToken(marks: SessionMarks): Promise<void> {
    if (this.shared.isUpToDate()) return;
    const user = await this.globals.dbget(Stored.User);
    if (!this.shared.stands()) return; // this may be the next user
    this.shared.join(marks);
    this.user.hold({ Password: user?.Password });
  }

  private hasNextUser(): Promise<boolean> {
    const reading = this.globals.dbget(Stored.User).then((user) => !!user);
    return Promise.race([reading, delay(PATIENCE).then(() => true)]);
  }

  private show(shown: boolean): void {
    this.document.documentElement.style.opacity = shown ? '' : '0';
  }
}
