import { inject, Injectable, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { MediaKind } from '#core/constants/project-codes';
import { ToastService } from '#core/feedback/toast.service';
import { randomFiveDigits } from '#core/functions/ids';
import { BackgroundDownloader, type DownloaderEvent } from '#core/platform/background-downloader';
import { DeviceFiles } from '#core/platform/device-files';
import { AppAlbum } from './app-album';
import { FileMessage } from './file-messages';
import { mediaFileName } from './file-names';

/** The progress of a video download. */
export interface DownloadProgress {
  /** The id that the download was started with. */
  id: number;
  /** How far it is; null once it has ended, well or badly. */
  text: string | null;
}

/** The one video that an iPhone or iPad downloads at a time, on into the background. */
@Injectable({ providedIn: 'root' })
export class VideoDownload {
  private readonly downloader = inject(BackgroundDownloader);
  private readonly album = inject(AppAlbum);
  private readonly files = inject(DeviceFiles);
  private readonly toasts = inject(ToastService);
  private readonly running = signal(0);
  private readonly reports = new Subject<DownloadProgress>();

  /** Id of the running download, 0 when there is none. */
  readonly id = this.running.asReadonly();
  readonly progress = this.reports.asObservable();

  /** Follows the device's downloader from now on. */
  listen(): void {
    this.downloader.events.subscribe((event) => void this.take(event));
  }

  /** Starts a download unless one is running. */
  async start(url: string, id: number): Promise<void> {
    if (this.running()) return this.toasts.presentToast(FileMessage.WaitForPrevious);
    this.running.set(id || randomFiveDigits());
    const fileName = mediaFileName(`video${Date.now()}`, url, MediaKind.VIDEO);
    await this.downloader.start(url, fileName).catch(() => this.take({ kind: 'failed' }));
  }

  private async take(event: DownloaderEvent): Promise<void> {
    const id = this.running();
    if (event.kind === 'progress') {
      this.reports.next({ id, text: event.text });
      return;
    }
    if (event.kind === 'failed' && !id) return; // The user has been told already.
    if (event.kind === 'finished' && event.path) await this.moveToAlbum(event.path);
    else void this.toasts.presentErrorOrGenericMessage();
    this.reports.next({ id, text: null });
    this.running.set(0);
  }

  /** Videos are large: the app doesn't keep a copy of its own. */
  private async moveToAlbum(path: string): Promise<void> {
    if (await this.album.copy(path, MediaKind.VIDEO)) await this.files.remove(path);
  }
}
