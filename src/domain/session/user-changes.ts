import { inject, Injectable } from '@angular/core';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';

/** Changes what is known of the signed-in user, whose role stays. */
@Injectable({ providedIn: 'root' })
export class UserChanges {
  private readonly globals = inject(GlobalService);
  private readonly shared = inject(SharedSession);

  /** For this run of the app only; the next request goes out with it. */
  hold(changes: Partial<UserRecord>): void {
    if (this.globals.User) this.globals.User = { ...this.globals.User, ...changes };
  }

  /** For good, and in other tabs too. */
  async keep(changes: Partial<UserRecord>): Promise<void> {
    this.hold(changes);
    const { User } = this.globals;
    if (User) await this.globals.saveToDB(Stored.User, withoutRole(User));
    this.shared.tell();
  }
}

/** The user as the store keeps it: the role is worked out anew for each session. */
export function withoutRole(user: UserRecord): UserRecord {
  const record = { ...user };
  delete record.Role;
  delete record.IsManager;
  return record;
}
