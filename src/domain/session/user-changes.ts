import { inject, Injectable } from '@angular/core';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';

/** Changes the record of the signed-in user; the role stays. */
@Injectable({ providedIn: 'root' })
export class UserChanges {
  private readonly globals = inject(GlobalService);
  private readonly shared = inject(SharedSession);

  /** In memory only, until the app ends; the next request is sent with it. */
  changeInMemory(changes: Partial<UserRecord>): void {
    if (this.globals.User) this.globals.User = { ...this.globals.User, ...changes };
  }

  /** Permanently, and in other tabs too. */
  async keep(changes: Partial<UserRecord>): Promise<void> {
    this.changeInMemory(changes);
    // Another tab may have changed something else, such as the language.
    const stored = await this.globals.dbget(Stored.User);
    if (stored && this.globals.User)
      await this.globals.saveToDB(Stored.User, { ...stored, ...changes });
    this.shared.tell();
  }
}
