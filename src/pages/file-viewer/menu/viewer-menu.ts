import { inject, Injectable } from '@angular/core';
import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { ToastService } from '#core/feedback/toast.service';
import { FileService } from '#core/files/file.service';
import { isMoving, type MediaDownload } from '#core/files/media-download';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { Device } from '#core/platform/device';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from '#core/sharing/external-apps';
import { RestrictedFiles } from '#core/sharing/restricted-files';
import { Sharing } from '#core/sharing/sharing';
import type { ShareOption } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import { MediaSharing } from '#domain/projects/sharing/media-sharing';
import { captionOf } from '#domain/projects/sharing/share-text';
import { MenuService } from '#shared/services/menu.service';
import { NvPopoverComponent } from '#shared/ui/option-popover/option-popover.component';
import { downloadName, menuEntries, type MenuSetting } from './menu-entries';
import { VideoSaving } from './video-saving';

/** The viewer's menu: shares or downloads the file on show. */
@Injectable({ providedIn: 'root' })
export class ViewerMenu {
  private readonly files = inject(FileService);
  private readonly menus = inject(MenuService);
  private readonly mediaSharing = inject(MediaSharing);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly apps = inject(ExternalApps);
  private readonly restrictedFiles = inject(RestrictedFiles);
  private readonly sharing = inject(Sharing);
  private readonly viewport = inject(Viewport);
  private readonly video = inject(VideoSaving);

  /** Opens the menu at the tapped button, and does what is chosen. */
  async open(event: Event, file: ViewerFile, options: FileViewerOptions): Promise<void> {
    const download = this.translation.translate('btn_Download');
    const ways = this.sharing.options(true);
    const data = menuEntries(file.type, this.setting(options), ways, download);
    if (!data.length) return;
    const style = this.viewport.isDesktop() ? 'popup-class-fw' : 'popup-class';
    const inputs = { data, border: data.length > 1 };
    const chosen = await this.menus.open<ShareOption>(NvPopoverComponent, inputs, event, style);
    const { projectName, projectId, docType } = options;
    const hasOwner = (projectName && projectId) || docType === DocumentKind.BookingDocument;
    if (chosen && hasOwner) await this.act(chosen.value, file, options);
  }

  private act(kind: ShareKind, file: ViewerFile, options: FileViewerOptions): Promise<void> {
    if (kind === ShareKind.Download || kind === ShareKind.NativeSharing)
      return this.transfer(kind, file, options);
    return this.mediaSharing.withAllowed([file], (files) => {
      const text = this.mediaSharing.message(files, options.projectName);
      if (kind !== ShareKind.Email) return this.sharing.share(kind, text);
      // The service attaches files by their ids. A plan has none: its address goes instead.
      const content = file.Id ? { body: '', files } : { body: text };
      this.sharing.share(kind, String(options.projectId ?? ''), { ...content, type: 2 });
    });
  }

  /** A restricted file may be saved, but not shared. */
  private async transfer(way: ShareKind, file: ViewerFile, options: FileViewerOptions) {
    const { Url: url, type: kind } = file;
    const share = way === ShareKind.NativeSharing;
    if (!url || !kind) return;
    if (share && file.RestrictShare) return this.restrictedFiles.tell({ Title: captionOf(file) });

    const fileName = downloadName(file, kind, this.setting(options));
    if (!this.device.isNativeApp)
      return kind === MediaKind.IMAGE
        ? this.files.downloadMediaWeb(url, fileName)
        : this.apps.openWebPage(url);

    const folder = options.docType ?? DocumentKind.GeneralDocument;
    const text = isMoving(kind)
      ? this.mediaSharing.message([file], options.projectName)
      : undefined;
    return this.toDevice({ url, fileName, kind, folder, share, text });
  }

  /** iOS saves one video at a time. */
  private toDevice(media: MediaDownload): Promise<void> {
    if (!this.device.isIOS || media.kind !== MediaKind.VIDEO)
      return this.mediaSharing.toDevice(media);
    return this.files.isDownloadInProgress()
      ? this.toasts.presentToast(this.translation.translate('mesg_DownloadInProgress'))
      : this.mediaSharing.toDevice(media, this.video.begin(media.url));
  }

  private setting({ docType }: FileViewerOptions): MenuSetting {
    if (!this.device.isNativeApp) return { platform: 'browser', docType };
    return { platform: this.device.isIOS ? 'ios' : 'android', docType };
  }
}
