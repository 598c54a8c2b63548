import { inject } from '@angular/core';
import { delay, RETRY_PAUSE } from '#core/functions/promises';
import { SessionNumber } from './session-number';

/**
 * A request that the app sends by itself for the signed-in user, such as at the sign-in. If it fails, it is sent again
 * until there is a reply, and what was on screen stays until then. The newest call wins, and the end of the session ends
 * them all. Create it in an injection context.
 */
export class BackgroundRequest<Reply> {
  private readonly session = inject(SessionNumber);
  private current?: object;

  /** @param take Gets the reply. */
  constructor(
    private readonly request: () => Promise<Reply>,
    private readonly take?: (reply: Reply) => unknown,
  ) {}

  /** Resolves when the reply was taken, or isn't wanted any more. It never fails. */
  async send(): Promise<void> {
    const session = this.session.current;
    const call = (this.current = {});
    const isWanted = () => this.current === call && this.session.isCurrent(session);
    while (isWanted()) {
      const reply = await this.request().then(
        (value) => ({ value }),
        () => undefined,
      );
      if (reply && isWanted()) return void (await this.take?.(reply.value));
      if (!reply) await delay(RETRY_PAUSE);
    }
  }

  /** Ignores a reply that is still to come. */
  cancel(): void {
    this.current = undefined;
  }
}
