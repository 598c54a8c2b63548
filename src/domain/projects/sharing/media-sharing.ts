import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { DocumentKind } from '#core/constants/document-codes';
import type { MediaKind } from '#core/constants/project-codes';
import { NavigationSource } from '#core/constants/route-paths';
import { mediaFileName } from '#core/files/file-names';
import { FileService } from '#core/files/file.service';
import type { MediaDownload } from '#core/files/media-download';
import type { ViewerFile } from '#core/models/viewer-file';
import { Device } from '#core/platform/device';
import { RestrictedFiles } from '#core/sharing/restricted-files';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '../project.service';
import { captionOf, shareText } from './share-text';

/** What gallery, files page and viewer have in common when they share. */
@Injectable({ providedIn: 'root' })
export class MediaSharing {
  private readonly files = inject(FileService);
  private readonly projects = inject(ProjectService);
  private readonly router = inject(Router);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly restrictedFiles = inject(RestrictedFiles);

  /** The message with the links to these files. */
  message(files: readonly ViewerFile[], projectName: string | undefined): string {
    return shareText(files, projectName, this.translation.translate);
  }

  /** Returns the files that may leave the app, once the user has seen which may not. */
  withAllowed(
    files: readonly ViewerFile[],
    share: (files: ViewerFile[]) => unknown,
  ): Promise<void> {
    const titled = files.map((file) => ({ ...file, Title: captionOf(file) }));
    return this.restrictedFiles.filter(titled, share);
  }

  /** Reports an analytics event when several files are shared at once. */
  reportBulkShare(files: readonly ViewerFile[], eventKey: string): void {
    if (files.length > 1) this.projects.createGA(NavigationSource.EMPTY, eventKey, this.router.url);
  }

  /** Offers the file itself in the device's share sheet. */
  shareAsFile(file: ViewerFile, kind: MediaKind): Promise<void> {
    const fileName = mediaFileName(captionOf(file), file.Url, kind);
    const folder = DocumentKind.GeneralDocument;
    return this.toDevice({ url: file.Url, fileName, kind, folder, share: true });
  }

  /** Has the device save or share a medium. On iOS a video's progress is reported under `downloadId`. */
  async toDevice(media: MediaDownload, downloadId = 0): Promise<void> {
    const { url, fileName, kind, folder, share, text } = media;
    if (this.device.isIOS) {
      await this.files.downloadMediaIOS(url, fileName, kind, folder, downloadId, share, text);
    } else {
      await this.files.downloadMediaAndroid(url, fileName, kind, folder, share, text);
    }
  }
}
