import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { TranslationService } from '#core/translation/translation.service';
import { NotificationService } from './notification.service';
import { OpenForms } from './open-forms';

/**
 * What Chrome, Firefox and Safari say when a file of the app is gone, Safari when it gets a page in its place, and
 * Angular when the file belongs to a `@defer` block.
 */
const MISSING_FILE =
  /dynamically imported module|Importing a module script|JavaScript MIME type|^NG0750/;

/** Whether a failure means that a file of the app couldn't be loaded. */
export function isMissingFile(error: unknown): boolean {
  return error instanceof Error && MISSING_FILE.test(error.message);
}

/**
 * A new release takes the files of the former one off the server. An app that is still running can't load them any
 * more.
 */
@Injectable({ providedIn: 'root' })
export class NewRelease {
  private readonly router = inject(Router);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly forms = inject(OpenForms);

  /** Called when a file is missing: offers to reload the app where a new release is why, and resolves with whether it is. */
  async offerReload(): Promise<boolean> {
    // Until the first page shows, `offer-reload.ts` offers a reload whatever the reason is.
    if (!this.router.lastSuccessfulNavigation() || (await isNewest().catch(() => true)))
      return false;
    void this.ask();
    return true;
  }

  private readonly ask = oneAtATime(async () => {
    const question = {
      header: 'New version',
      message: 'Norvale has been updated. Please reload it to go on.',
      ok: this.translation.data['btn_Reload'], // the texts before the sign-in lack it
    };
    // If the alert's own file is missing too, the user can neither be asked nor go on working.
    const agreed = await this.alerts.confirm(question).catch(() => true);
    const mayGo = agreed && (await this.forms.mayGo().catch(() => false));
    if (mayGo) location.reload();
  });
}

/** Whether the server's start page names the main file that is running here. It fails without a network. */
async function isNewest(): Promise<boolean> {
  const main = document.querySelector('script[src^="main"]')?.getAttribute('src') ?? '';
  const reply = await fetch(document.baseURI, { cache: 'no-store' });
  const page = await reply.text();
  // A server that is down, or a hotel's network, sends something other than the start page.
  return page.includes(main) || !page.includes('<app-root');
}
