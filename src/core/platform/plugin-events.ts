import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** What a plug-in tells, as a stream: it is listened to while somebody subscribes. */
export function pluginEvents<T>(
  listen: (tell: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable<T>((subscriber) => {
    // A shell without the plug-in simply tells nothing.
    const listener = listen((event) => subscriber.next(event)).catch(() => undefined);
    return () => void listener.then((handle) => handle?.remove());
  });
}
