import { inject, Injectable } from '@angular/core';
import { MediaKind } from '../constants/project-codes';
import { LoadingService } from '../feedback/loading.service';
import { ToastService } from '../feedback/toast.service';
import { DownloadManager, type DownloadRequest } from '../platform/download-manager';
import { Sharing } from '../utility/sharing';
import { FileMessage } from './file-messages';
import { plainFileName } from './file-names';
import { isMoving, type MediaDownload } from './media-download';
import { mediaTypeOf } from './media-types';

/** Media that Android's download manager brings to the device. */
@Injectable({ providedIn: 'root' })
export class AndroidDownloads {
  private readonly manager = inject(DownloadManager);
  private readonly loading = inject(LoadingService);
  private readonly sharing = inject(Sharing);
  private readonly toasts = inject(ToastService);

  /** Saves a file, or shares it; of videos and tours only the text is shared. */
  async download(media: MediaDownload, description: string): Promise<void> {
    if (!media.share) return this.save(requestFor(media, description));
    if (isMoving(media.kind)) return this.sharing.openSheet(media.text);
    await this.share(requestFor(media, description));
  }

  private async save(request: DownloadRequest): Promise<void> {
    const path = await this.manager.download(request).catch(() => null);
    if (path) await this.toasts.presentToast(FileMessage.Downloaded);
  }

  private async share(request: DownloadRequest): Promise<void> {
    const path = await this.loading.during(this.manager.download(request)).catch(() => null);
    if (path) await this.sharing.openSheet(request.title, path);
  }
}

function requestFor(
  { url, fileName, kind, folder, share }: MediaDownload,
  description: string,
): DownloadRequest {
  const title = plainFileName(fileName);
  const isPicture = kind === MediaKind.IMAGE || kind === MediaKind.VIDEO;
  return {
    url,
    title,
    description,
    mediaType: isPicture ? `${kind === MediaKind.IMAGE ? 'image' : 'video'}/*` : mediaTypeOf(title),
    folder: isPicture ? 'Pictures' : 'Download',
    path: `${isPicture ? 'Norvale' : folder}/${title}`,
    hidden: share,
  };
}
