import { inject, Injectable } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import { ToastService } from '#core/feedback/toast.service';
import { DeviceFiles } from '#core/platform/device-files';
import { DocumentOpener } from '#core/platform/document-opener';
import { DownloadManager } from '#core/platform/download-manager';
import { Sharing } from '#core/sharing/sharing';
import { AppAlbum } from './app-album';
import { FileMessage } from './file-messages';
import { plainFileName } from './file-names';
import { isMoving, type MediaDownload } from './media-download';
import { Transfers } from './transfers';

/** Saves or shares media on an Android device. */
@Injectable({ providedIn: 'root' })
export class AndroidDownloads {
  private readonly album = inject(AppAlbum);
  private readonly files = inject(DeviceFiles);
  private readonly manager = inject(DownloadManager);
  private readonly opener = inject(DocumentOpener);
  private readonly sharing = inject(Sharing);
  private readonly toasts = inject(ToastService);
  private readonly transfers = inject(Transfers);

  /** Saves a file, or shares it; of videos and tours only the text is shared. */
  async download(media: MediaDownload): Promise<void> {
    if (!media.share) return this.save(media);
    if (isMoving(media.kind)) return this.sharing.openSheet(media.text);
    // Not with the download manager, which would announce the file.
    const file = await this.transfers.fetch(media.url, media.folder, pathOf(media));
    if (file) await this.sharing.openSheet(file.name, file.path);
  }

  /** The file is saved in the app's own folder, where users don't find it: so it is copied to the album, or opened. */
  private async save(media: MediaDownload): Promise<void> {
    await this.files.makeFolder(media.folder);
    const path = await this.manager.download(media.url, pathOf(media)).catch(() => null);
    if (!path) return this.toasts.presentToast(FileMessage.DownloadFailed);
    if (media.kind === MediaKind.IMAGE || media.kind === MediaKind.VIDEO) {
      await this.album.copy(path, media.kind);
      return;
    }
    await this.toasts.presentToast(FileMessage.Downloaded);
    await this.opener.open(path).catch(() => undefined); // It is saved all the same.
  }
}

function pathOf({ folder, fileName }: MediaDownload): string {
  return `${folder}/${plainFileName(fileName)}`;
}
