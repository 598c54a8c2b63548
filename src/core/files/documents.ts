import { inject, Injectable } from '@angular/core';
import type { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { ToastService } from '#core/feedback/toast.service';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Device } from '#core/platform/device';
import type { SavedFile } from '#core/platform/device-files';
import { DocumentOpener } from '#core/platform/document-opener';
import { LinkOpener } from '#core/platform/link-opener';
import { AppAlbum } from './app-album';
import { FileMessage } from './file-messages';
import { safeFileName } from './file-names';
import { mediaTypeOf } from './media-types';
import { Transfers } from './transfers';

/** Where an uploaded document belongs. */
export interface DocumentPlace {
  kind: DocumentKind;
  projectId: Id;
  subtitle: string;
}

/** Shows documents: in the app's viewer, or saved and opened with an app of the device. */
@Injectable({ providedIn: 'root' })
export class Documents {
  private readonly device = inject(Device);
  private readonly album = inject(AppAlbum);
  private readonly links = inject(LinkOpener);
  private readonly opener = inject(DocumentOpener);
  private readonly toasts = inject(ToastService);
  private readonly transfers = inject(Transfers);
  private readonly navigator = inject(PageNavigator);

  /** Saves a document and opens it; null, after a message to the user, when that failed. */
  async download(fileName: string, folder: string, url: string): Promise<SavedFile | null> {
    const name = safeFileName(fileName);
    const path = this.device.isAndroid ? `${folder}/${name}` : name;
    const file = await this.transfers.fetch(url, folder, path);
    return file && (await this.present(file)) ? file : null;
  }

  /** Shows the document at an address. */
  async view(document: DocumentSlot, url: string, place: DocumentPlace): Promise<void> {
    const { kind, projectId } = place;
    const file = viewerFile(document, url, place);
    if (file.type)
      await this.navigator.open(fileViewerLink, {
        files: [file],
        options: { menuIcon: true, docType: kind, projectId },
      });
    else await this.openOutside(document, url, kind);
  }

  /** For a document that the viewer doesn't show: a device saves it, a browser opens a new window. */
  async openOutside(document: DocumentSlot, url: string, kind: DocumentKind): Promise<void> {
    if (!this.device.isNativeApp) {
      this.links.handOver(url);
    } else if (await this.download(`${document.Title}.${document.DocType}`, kind, url)) {
      await this.toasts.presentToast(FileMessage.Downloaded);
    }
  }

  private async present({ name, path }: SavedFile): Promise<boolean> {
    const type = mediaTypeOf(name);
    if (type === 'image/*' || type === 'video/*') {
      const kind = type === 'image/*' ? MediaKind.IMAGE : MediaKind.VIDEO;
      return (await this.album.requestAccess()) && this.album.save(path, kind);
    }
    await this.opener.open(path).catch(() => undefined); // It is saved all the same.
    return true;
  }
}

/** The document as the viewer takes it; without a `type` when the viewer can't show it. */
export function viewerFile(document: DocumentSlot, Url: string, place: DocumentPlace): ViewerFile {
  const { DefaultDocId, DocType = '', Title, Date } = document;
  const file: ViewerFile = {
    Id: DefaultDocId,
    ObjectId: DefaultDocId,
    Title,
    Url,
    DocType,
    CreateDT: Date,
    SubTitle: place.subtitle,
    PropertyId: place.projectId,
    Description: '',
    Groups: '',
    IsFeature: false,
    RestrictShare: false,
  };
  if (/^pdf$/i.test(DocType)) return { ...file, type: MediaKind.PDF };
  if (!/^(jpe?g|png)$/i.test(DocType)) return file;
  const picture = { IsMainDisplay: false, IsThumbnail: false, MediaType: 'image' };
  return { ...file, ...picture, type: MediaKind.IMAGE };
}
