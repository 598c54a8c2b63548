import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { DeviceFiles } from './device-files';

/** Android's own download manager: it shows the progress among the notifications and goes on in the background. */
@Injectable({ providedIn: 'root' })
export class DownloadManager {
  private readonly files = inject(DeviceFiles);
  private started = 0;

  /** Fetches the address into the app's downloads, and returns where the finished file lies. */
  async download(url: string, path: string): Promise<string> {
    // The plug-in registers its receiver in a way that Android 14 and later may refuse; the shell then starts without it.
    if (!Capacitor.isPluginAvailable('CapacitorDownloader'))
      return (await this.files.download(url, 'downloads', path)).path;
    const target = await this.files.addressOf('downloads', path);
    await this.files.remove(target); // Otherwise the manager picks another name, and doesn't report it.
    await this.enqueue(url, `Download/${path}`);
    return target;
  }

  /** Resolves when the download has ended. `destination` is relative to the app's external folder. */
  private async enqueue(url: string, destination: string): Promise<void> {
    const { CapacitorDownloader: plugin } = await import('@capgo/capacitor-downloader');
    const id = String(++this.started);
    let end: (succeeded: boolean) => void;
    const ended = new Promise<boolean>((resolve) => (end = resolve));
    const listeners = await Promise.all([
      plugin.addListener('downloadCompleted', (event) => event.id === id && end(true)),
      plugin.addListener('downloadFailed', (event) => event.id === id && end(false)),
    ]);
    try {
      await plugin.download({ id, url, destination });
      if (!(await ended)) throw new Error('The download failed.');
    } finally {
      for (const listener of listeners) void listener.remove();
    }
  }
}
