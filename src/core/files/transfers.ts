import { inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { DeviceFiles, type SavedFile } from '#core/platform/device-files';
import { FileMessage } from './file-messages';

/** Fetches files into the app's downloads while the loader shows. */
@Injectable({ providedIn: 'root' })
export class Transfers {
  private readonly files = inject(DeviceFiles);
  private readonly loading = inject(LoadingService);
  private readonly toasts = inject(ToastService);

  /** The saved file; null, after a message to the user, when anything failed. */
  async fetch(url: string, folder: string, path: string): Promise<SavedFile | null> {
    const file = await this.loading.during(this.save(url, folder, path)).catch(() => null);
    if (!file) await this.toasts.presentToast(FileMessage.DownloadFailed);
    return file;
  }

  private async save(url: string, folder: string, path: string): Promise<SavedFile | null> {
    const ready = (await this.files.folderExists(folder)) || (await this.files.makeFolder(folder));
    return ready ? this.files.download(url, 'downloads', path) : null;
  }
}
