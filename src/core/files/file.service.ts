import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { type DocumentKind, UploadOwner } from '#core/constants/document-codes';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { MediaKind } from '#core/constants/project-codes';
import { ToastService } from '#core/feedback/toast.service';
import { HttpService } from '#core/http/http.service';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { ViewerFile } from '#core/models/viewer-file';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { Device } from '#core/platform/device';
import { DeviceFiles, type SavedFile } from '#core/platform/device-files';
import { AndroidDownloads } from './android-downloads';
import { AppAlbum } from './app-album';
import { savePictureInBrowser } from './browser-files';
import { Documents } from './documents';
import { FileMessage } from './file-messages';
import { IosDownloads } from './ios-downloads';
import { MadeFiles } from './made-files';
import { mediaTypeOf } from './media-types';
import { type DownloadProgress, VideoDownload } from './video-download';

/** What the service says of a document that it has taken. */
export interface UploadReply extends ServiceResponse {
  Document?: Pick<DocumentSlot, 'Id' | 'DocType' | 'Date' | 'SubTitle'>;
}

/** The facade for files: those of the service, of the device, and those that the app makes. */
@Injectable({ providedIn: 'root' })
export class FileService {
  private readonly androidDownloads = inject(AndroidDownloads);
  private readonly device = inject(Device);
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly documents = inject(Documents);
  private readonly album = inject(AppAlbum);
  private readonly http = inject(HttpService);
  private readonly iosDownloads = inject(IosDownloads);
  private readonly madeFiles = inject(MadeFiles);
  private readonly toasts = inject(ToastService);
  private readonly texts = inject(OrganisationTexts);
  private readonly video = inject(VideoDownload);

  /** @deprecated Use `isDownloadInProgress`. */
  get downloadId(): number {
    return this.video.id();
  }

  /** Follows the background downloads of iOS; called once, at start. */
  setupFileTransfer(): void {
    if (this.device.isIOS) this.video.listen();
  }
  isDownloadInProgress(): boolean {
    return this.video.id() !== 0;
  }
  onDownloadProgress(): Observable<DownloadProgress> {
    return this.video.progress;
  }

  /** The files of a project. */
  getFiles(request: {
    PropertyId: Id;
    IsMarketplace?: boolean;
  }): Promise<ServiceResponse & { ListFiles?: ViewerFile[] }> {
    return this.http.postRequestPromise(LeadEndpointNames.getfiles, { ...request });
  }
  /** Sends a document, as the form's "File". */
  uploadFileToServer(form: FormData): Promise<UploadReply> {
    return this.http.postRequestFormDataPromise(ProjectEndpoints.ENDPOINT_UPLOAD_DOCUMENT, form);
  }

  /** The address of an uploaded picture; null for a PDF, and while there is none. A fresh copy bypasses every cache. */
  getFileConfigUrl(
    document: DocumentSlot,
    owner: UploadOwner = UploadOwner.None,
    fresh = false,
  ): string | null {
    if (!document.DefaultDocId || document.DocType === 'pdf') return null;
    return this.documentLink(document, owner) + (fresh ? `&random=${Date.now()}` : '');
  }
  /** Shows an uploaded document, by its stored address or a link made for it. */
  async viewUploadedFile(
    document: DocumentSlot,
    kind: DocumentKind,
    owner: UploadOwner = UploadOwner.None,
    makeLink = false,
    projectId: Id = '',
    subtitle = '',
  ): Promise<void> {
    if (!document.DefaultDocId) return;
    const url = makeLink ? this.documentLink(document, owner) : (document.Url ?? '');
    await this.documents.view(document, url, { kind, projectId, subtitle });
  }
  /** @deprecated Use `Documents.download`. */
  downloadFile(fileName: string, folder: string, url: string): Promise<SavedFile | null> {
    return this.documents.download(fileName, folder, url);
  }

  /** Has the browser save a picture; one that can't be loaded isn't saved. */
  downloadMediaWeb(url: string, fileName: string): Promise<void> {
    return savePictureInBrowser(url, fileName).catch(() => undefined);
  }
  downloadMediaAndroid(
    url: string,
    fileName: string,
    kind: MediaKind,
    folder: DocumentKind,
    share = false,
    text?: string,
  ): Promise<void> {
    const media = { url, fileName, kind, folder, share, text };
    return this.androidDownloads.download(media);
  }
  downloadMediaIOS(
    url: string,
    fileName: string,
    kind: MediaKind,
    folder: DocumentKind,
    downloadId = 0,
    share = false,
    text?: string,
  ): Promise<SavedFile | null> {
    const media = { url, fileName, kind, folder, share, text };
    return this.iosDownloads.download(media, downloadId);
  }

  /** @deprecated Use `AppAlbum.copy`. */
  async copyToGallery(path: string, kind: MediaKind = MediaKind.IMAGE): Promise<void> {
    await this.album.copy(path, kind);
  }
  /** Saves a picture that the app has made, or shares it; hides the loader. */
  async downloadAndOpenFile(content: Blob, fileName: string, share = false): Promise<void> {
    await this.madeFiles.keep(content, fileName, share);
  }
  /** Saves a part of the page as a JPEG; false when that failed. */
  downloadStackplanAsImage(element: HTMLElement, fileName: string): Promise<boolean> {
    return this.madeFiles.savePagePart(element, fileName);
  }
  /** The content at an address, as a data address; null when a device can't fetch it. */
  getFileDataUrl(url: string, fileName: string): Promise<string | null> {
    return this.madeFiles.dataAddressOf(url, fileName);
  }

  /** @deprecated Use `mediaTypeOf`. */
  getMIMEType(name: string): string {
    return mediaTypeOf(name);
  }
  /** @deprecated Use `DeviceFiles.folderExists`. */
  CheckDirectory(name: string): Promise<boolean> {
    return this.deviceFiles.folderExists(name);
  }
  /** @deprecated Use `DeviceFiles.makeFolder`. */
  CreateDirectory(name: string): Promise<boolean> {
    return this.deviceFiles.makeFolder(name);
  }
  /** @deprecated `Documents.openOutside` shows it. */
  showFileDownloadToast(): Promise<void> {
    return this.toasts.presentToast(FileMessage.Downloaded);
  }

  /** The link contains the sign-in token: it is for opening only. */
  private documentLink({ DefaultDocId, DocType }: DocumentSlot, owner: UploadOwner): string {
    const fileName = encodeURIComponent(`${DefaultDocId}.${DocType}`);
    const base = this.texts.documentLinkBase();
    return `${base}&fileName=${fileName}&documentType=${owner}`;
  }
}
