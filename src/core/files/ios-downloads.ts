import { inject, Injectable } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import type { SavedFile } from '#core/platform/device-files';
import { DocumentOpener } from '#core/platform/document-opener';
import { Sharing } from '#core/sharing/sharing';
import { AppAlbum } from './app-album';
import { plainFileName } from './file-names';
import { isMoving, type MediaDownload } from './media-download';
import { Transfers } from './transfers';
import { VideoDownload } from './video-download';

/** Saves or shares media on an iPhone or iPad. */
@Injectable({ providedIn: 'root' })
export class IosDownloads {
  private readonly album = inject(AppAlbum);
  private readonly opener = inject(DocumentOpener);
  private readonly sharing = inject(Sharing);
  private readonly transfers = inject(Transfers);
  private readonly video = inject(VideoDownload);

  /** Saves a file, or shares it; returns it when it was kept at once. */
  async download(media: MediaDownload, downloadId: number): Promise<SavedFile | null> {
    if (media.share && isMoving(media.kind)) {
      await this.sharing.openSheet(media.text);
      return null;
    }
    if (!(await this.album.requestAccess())) return null;
    if (media.kind !== MediaKind.VIDEO) return this.transfer(media);
    await this.video.start(media.url, downloadId);
    return null;
  }

  private async transfer({
    url,
    fileName,
    kind,
    folder,
    share,
  }: MediaDownload): Promise<SavedFile | null> {
    const file = await this.transfers.fetch(url, folder, plainFileName(fileName));
    if (!file) return null;
    if (share) {
      await this.sharing.openSheet(undefined, file.path);
      return null;
    }
    if (kind === MediaKind.IMAGE) await this.album.copy(file.path);
    else await this.opener.open(file.path).catch(() => undefined); // It is saved all the same.
    return file;
  }
}
