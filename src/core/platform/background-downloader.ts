import { Injectable } from '@angular/core';
import { type PluginListenerHandle, registerPlugin } from '@capacitor/core';
import { map, merge, type Observable } from 'rxjs';
import { pluginEvents } from './plugin-events';

/** What becomes of a background download. */
export type DownloaderEvent =
  | { kind: 'progress'; text: string }
  /** Finished; without an address when the device lost the file. */
  | { kind: 'finished'; path?: string }
  | { kind: 'failed' };

interface NativeEvent<T> {
  data?: T[];
}

interface DownloaderPlugin {
  abort(): Promise<void>;
  /** Sets the folder, in the device's temporary one, that files go to. */
  init(options: { folder: string }): Promise<void>;
  get(options: { url: string }): Promise<void>;
  addListener<T>(
    name: string,
    tell: (event: NativeEvent<T>) => void,
  ): Promise<PluginListenerHandle>;
}

const plugin = registerPlugin<DownloaderPlugin>('BackgroundDownloader');

const listen = <T>(name: string): Observable<T | undefined> =>
  pluginEvents<NativeEvent<T>>((tell) => plugin.addListener(name, tell)).pipe(
    map(({ data }) => data?.[0]),
  );

/** Downloads on iOS that go on while the app is in the background; one at a time. */
@Injectable({ providedIn: 'root' })
export class BackgroundDownloader {
  readonly events: Observable<DownloaderEvent> = merge(
    listen<string>('DOWNLOADER_downloadProgress').pipe(
      map((text = ''): DownloaderEvent => ({ kind: 'progress', text })),
    ),
    listen<{ nativeURL?: string }>('DOWNLOADER_downloadSuccess').pipe(
      map((file): DownloaderEvent => ({ kind: 'finished', path: file?.nativeURL })),
    ),
    merge(listen('DOWNLOADER_error'), listen('DOWNLOADER_downloadError')).pipe(
      map((): DownloaderEvent => ({ kind: 'failed' })),
    ),
  );

  /** Gives up what was running and starts on the address. */
  async start(url: string): Promise<void> {
    await plugin.abort();
    await plugin.init({ folder: 'Download' });
    await plugin.get({ url });
  }
}
