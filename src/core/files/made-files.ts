import { inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { dataAddress } from '#core/platform/data-address';
import { Device } from '#core/platform/device';
import { DeviceFiles, type SavedFile } from '#core/platform/device-files';
import { DocumentOpener } from '#core/platform/document-opener';
import { PagePicture } from '#core/platform/page-picture';
import { Sharing } from '#core/sharing/sharing';
import { AppAlbum } from './app-album';
import { saveInBrowser } from './browser-files';
import { safeFileName } from './file-names';

/** Pictures that the app itself makes: drawn plans and parts of a page. */
@Injectable({ providedIn: 'root' })
export class MadeFiles {
  private readonly device = inject(Device);
  private readonly files = inject(DeviceFiles);
  private readonly album = inject(AppAlbum);
  private readonly loading = inject(LoadingService);
  private readonly opener = inject(DocumentOpener);
  private readonly pictures = inject(PagePicture);
  private readonly sharing = inject(Sharing);
  private readonly toasts = inject(ToastService);

  /** Saves a picture where the user finds it, or shares it; false when that failed. */
  async keep(content: Blob, fileName: string, share = false): Promise<boolean> {
    const name = safeFileName(fileName);
    if (!this.device.isNativeApp) {
      saveInBrowser(content, name);
      return true;
    }
    const file = await this.loading.during(this.write(content, name));
    if (!file) return false;
    if (share) return this.sharing.openSheet(fileName, file.path).then(() => true);
    const kept = await this.album.copy(file.path);
    if (this.device.isAndroid) await this.opener.open(file.path).catch(() => undefined);
    return kept;
  }

  /** Saves a part of the page as a picture; false when that failed. */
  async savePagePart(element: HTMLElement, fileName: string): Promise<boolean> {
    try {
      return await this.keep(await this.loading.during(this.pictures.jpegOf(element)), fileName);
    } catch {
      await this.toasts.presentErrorOrGenericMessage();
      return false;
    }
  }

  /** The content behind an address as a data address, by way of a temporary file. */
  async dataAddressOf(url: string, fileName: string): Promise<string | null> {
    try {
      const { path } = await this.files.download(url, 'temporary', safeFileName(fileName));
      return await dataAddress(await this.files.read(path));
    } catch {
      return null;
    }
  }

  private async write(content: Blob, name: string): Promise<SavedFile | null> {
    if (this.device.isIOS && !(await this.album.requestAccess())) return null;
    return this.files.write(name, content).catch(() => null);
  }
}
