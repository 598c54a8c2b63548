import { inject, Injectable } from '@angular/core';
import type { Notification } from '@capacitor-firebase/messaging';
import { EMPTY, map, merge, type Observable } from 'rxjs';
import type { Notice } from '#core/models/notice';
import { Device } from './device';
import { pluginEvents } from './plugin-events';

/** A message of the push service. */
export interface PushMessage extends Notice {
  /** The user opened it from the system's list; otherwise it came while the app was in front. */
  wasTapped: boolean;
  body?: string;
}

/**
 * Messages that the organisation's server pushes to the device; a browser gets none. That is why the build leaves out
 * `firebase/messaging`, the plug-in's browser form.
 */
@Injectable({ providedIn: 'root' })
export class PushMessages {
  private readonly isNativeApp = inject(Device).isNativeApp;

  /** Each new token, the address of this installation. */
  readonly tokens: Observable<string> = this.isNativeApp ? newTokens() : EMPTY;
  readonly messages: Observable<PushMessage> = this.isNativeApp
    ? merge(tappedMessages(), foregroundMessages())
    : EMPTY;

  /** The present token, once the user has allowed messages; null in a browser. */
  async token(): Promise<string | null> {
    if (!this.isNativeApp) return null;
    const { FirebaseMessaging } = await import('@capacitor-firebase/messaging');
    await FirebaseMessaging.requestPermissions();
    return (await FirebaseMessaging.getToken()).token;
  }
}

const newTokens = () =>
  pluginEvents<{ token: string }>(async (tell) => {
    const { FirebaseMessaging } = await import('@capacitor-firebase/messaging');
    return FirebaseMessaging.addListener('tokenReceived', tell);
  }).pipe(map(({ token }) => token));

const tappedMessages = () =>
  pluginEvents<{ notification: Notification }>(async (tell) => {
    const { FirebaseMessaging } = await import('@capacitor-firebase/messaging');
    return FirebaseMessaging.addListener('notificationActionPerformed', tell);
  }).pipe(map(({ notification }) => messageOf(notification, true)));

const foregroundMessages = () =>
  pluginEvents<{ notification: Notification }>(async (tell) => {
    const { FirebaseMessaging } = await import('@capacitor-firebase/messaging');
    return FirebaseMessaging.addListener('notificationReceived', tell);
  }).pipe(map(({ notification }) => messageOf(notification, false)));

function messageOf({ data, body }: Notification, wasTapped: boolean): PushMessage {
  return { body, ...(data as Notice | undefined), wasTapped };
}
