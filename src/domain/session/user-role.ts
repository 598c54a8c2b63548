import { inject, Injectable } from '@angular/core';
import { BackgroundRequest } from '#core/account/background-request';
import { UserRole } from '#core/constants/user-codes';
import { injectLazily } from '#core/functions/inject-lazily';
import { GlobalService } from '#core/state/global.service';

/** Works out whether the user manages other agents. */
@Injectable({ providedIn: 'root' })
export class UserRoleFinder {
  private readonly globals = inject(GlobalService);
  private readonly filters = injectLazily(() =>
    import('#domain/leads/filter.service').then((file) => file.FilterService),
  );
  private readonly reading = new BackgroundRequest(
    async () => (await this.filters()).allAgents(),
    (agents) => {
      if (agents) this.globals.setRole(agents.length > 1 ? UserRole.MANAGER : UserRole.SALES_REP);
    },
  );

  /** Sets the user's role; without an agent list it stays as it was. It never fails. */
  async find(): Promise<void> {
    if (this.globals.User && !this.globals.owesSecondFactor) await this.reading.send();
  }
}
