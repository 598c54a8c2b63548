import { Injectable, signal } from '@angular/core';
import { environment } from '#core/environment/environment';

type Messenger = typeof import('@intercom/messenger-js-sdk');

/** The chat with the maker's help desk. Without an app id in the settings nothing is loaded and nothing happens. */
@Injectable({ providedIn: 'root' })
export class Chat {
  private messenger?: Promise<Messenger>;
  private readonly unreadCount = signal(0);

  /** The number of conversations with something new. */
  readonly unread = this.unreadCount.asReadonly();

  /** Starts the chat for a user, known by an e-mail address. */
  async signIn(email: string): Promise<void> {
    const user = { app_id: environment.INTERCOM_APP_ID, email, hide_default_launcher: true };
    if (!user.app_id) return;
    const isFirst = !this.messenger;
    const messenger = await (this.messenger ??= this.load());
    if (isFirst) messenger.Intercom(user);
    else messenger.boot(user);
    messenger.onUnreadCountChange((count: number) => this.unreadCount.set(count));
  }

  /** Tells the help desk more about the user. */
  async update(facts: Record<string, string>): Promise<void> {
    (await this.messenger)?.update(facts);
  }

  async open(): Promise<void> {
    (await this.messenger)?.show();
  }

  async signOut(): Promise<void> {
    (await this.messenger)?.shutdown();
    this.unreadCount.set(0);
  }

  /** Fails without a network; the next sign-in tries again. */
  private load(): Promise<Messenger> {
    return import('@intercom/messenger-js-sdk').catch((reason: unknown) => {
      this.messenger = undefined;
      throw reason;
    });
  }
}
