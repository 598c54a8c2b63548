import { inject, Injectable } from '@angular/core';
import { LayoutConstant } from '#core/constants/layout';
import { MediaKind } from '#core/constants/project-codes';
import { ToastService } from '#core/feedback/toast.service';
import { PhotoAlbum } from '#core/platform/photo-album';
import { FileMessage } from './file-messages';

/** The app's album in the device's photo library. */
@Injectable({ providedIn: 'root' })
export class AppAlbum {
  private readonly photos = inject(PhotoAlbum);
  private readonly toasts = inject(ToastService);

  /** Asks for the photo library, and says what is missing when the user refuses. */
  async requestAccess(): Promise<boolean> {
    if (await this.photos.requestAccess()) return true;
    await this.toasts.presentToast(FileMessage.DownloadFailed);
    await this.toasts.presentToast(FileMessage.PhotosRefused);
    return false;
  }

  /** Copies a picture or video of the device into the album and tells how that went. */
  async copy(path: string, kind: MediaKind = MediaKind.IMAGE): Promise<boolean> {
    const saved = (await this.photos.requestAccess()) && (await this.save(path, kind));
    if (saved) await this.toasts.presentToast(FileMessage.Downloaded);
    return saved;
  }

  /** The same without a message on success: for callers with a message of their own. */
  async save(path: string, kind: MediaKind): Promise<boolean> {
    const { ALBUM_NAME } = LayoutConstant;
    try {
      if (kind === MediaKind.IMAGE) await this.photos.saveImage(path, ALBUM_NAME);
      else await this.photos.saveVideo(path, ALBUM_NAME);
      return true;
    } catch {
      await this.toasts.presentToast(FileMessage.NotSaved);
      return false;
    }
  }
}
