import { inject, Injectable } from '@angular/core';
import { concatMap, filter, map, merge, type Observable } from 'rxjs';
import { DeviceFiles } from './device-files';
import { pluginEvents } from './plugin-events';

/** The events of a background download. */
export type DownloaderEvent =
  /** The text is the percentage, such as "40". */
  | { kind: 'progress'; text: string }
  /** Finished; without an address when the device lost the file. */
  | { kind: 'finished'; path?: string }
  | { kind: 'failed' };

const loadPlugin = () => import('@capgo/capacitor-downloader');

/** Downloads on iOS that go on while the app is in the background. */
@Injectable({ providedIn: 'root' })
export class BackgroundDownloader {
  private readonly files = inject(DeviceFiles);

  /** The events of the running download. */
  readonly events: Observable<DownloaderEvent> = merge(
    pluginEvents<{ progress: number }>(async (tell) =>
      (await loadPlugin()).CapacitorDownloader.addListener('downloadProgress', tell),
    ).pipe(
      filter(({ progress }) => progress >= 0), // Negative when the server doesn't send the size.
      map(({ progress }) => ({ kind: 'progress', text: (progress * 100).toFixed() }) as const),
    ),
    pluginEvents<{ id: string }>(async (tell) =>
      (await loadPlugin()).CapacitorDownloader.addListener('downloadCompleted', tell),
    ).pipe(
      concatMap(({ id }) => this.files.addressOf('downloads', id).catch(() => undefined)),
      map((path) => ({ kind: 'finished', path }) as const),
    ),
    pluginEvents(async (tell) =>
      (await loadPlugin()).CapacitorDownloader.addListener('downloadFailed', tell),
    ).pipe(map(() => ({ kind: 'failed' }) as const)),
  );

  /** Starts on the address. No file of that name may be among the app's downloads yet. */
  async start(url: string, fileName: string): Promise<void> {
    const { CapacitorDownloader } = await loadPlugin();
    // On iOS the plug-in ignores `destination`: the file lands in the documents folder under its id.
    await CapacitorDownloader.download({ id: fileName, url, destination: fileName });
  }
}
