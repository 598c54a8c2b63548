import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** The events of a plug-in, as a stream: it listens while there are subscribers. */
export function pluginEvents<T>(
  listen: (tell: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable<T>((subscriber) => {
    // A shell without the plug-in emits nothing.
    const listener = listen((event) => subscriber.next(event)).catch(() => undefined);
    return () => void listener.then((handle) => handle?.remove());
  });
}
