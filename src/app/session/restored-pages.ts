import { DOCUMENT, inject, Injectable } from '@angular/core';
import { delay } from '#core/functions/promises';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';

/** How long a restored page may stay blank before it is reloaded. */
const PATIENCE = 2000;

/**
 * Browsers keep a page that was left in memory, and Back restores it as it was: with the records of a user who may have
 * signed out since.
 */
@Injectable({ providedIn: 'root' })
export class RestoredPages {
  private readonly document = inject(DOCUMENT);
  private readonly globals = inject(GlobalService);

  /** Called once: from then on a restored page stays blank until its session is known to go on, or else reloads. */
  guard(): void {
    const { defaultView: window, documentElement: page } = this.document;
    window?.addEventListener('pagehide', ({ persisted }) => {
      if (persisted) page.style.opacity = '0';
    });
    window?.addEventListener('pageshow', ({ persisted }) => {
      if (persisted) void this.showOrReload(page);
    });
  }

  private async showOrReload(page: HTMLElement): Promise<void> {
    if (await this.sessionGoesOn()) page.style.opacity = '';
    else this.document.location.reload();
  }

  private async sessionGoesOn(): Promise<boolean> {
    const stored = this.globals.dbget(Stored.User).catch(() => undefined);
    const user = await Promise.race([stored, delay(PATIENCE).then(() => undefined)]);
    // This is the sign-in's token, and so another one after each sign-in.
    return user?.Password === this.globals.User?.Password;
  }
}
