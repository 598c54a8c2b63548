import { inject, Injectable } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { type ActionSheetItem, NotificationService } from '#core/feedback/notification.service';
import type { ViewerFile } from '#core/models/viewer-file';
import { Device } from '#core/platform/device';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { MediaSharing } from '#domain/projects/sharing/media-sharing';
import { captionOf } from '#domain/projects/sharing/share-text';
import { ProjectDetailState } from '../project-detail-state';

/** Shares the brochure of a project: a phone shares the file itself, a browser a link to it. */
@Injectable()
export class FeatureFileSharing {
  private readonly globals = inject(GlobalService);
  private readonly notifications = inject(NotificationService);
  private readonly mediaSharing = inject(MediaSharing);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly sharing = inject(Sharing);
  private readonly detail = inject(ProjectDetailState);

  onFileShare(project: ProjectRecord, file: ViewerFile): Promise<unknown> {
    if (this.device.isNativeApp) return this.mediaSharing.shareAsFile(file, MediaKind.PDF);
    return this.notifications.showActionSheet(this.fileShareActions(project, file));
  }

  private fileShareActions(project: ProjectRecord, file: ViewerFile): ActionSheetItem[] {
    const link = `Please find file(s) of project ${project.Name} listed below for your reference \n ${captionOf(file)} ${file.Url}`;
    const sendLink = (kind: ShareKind) => () => {
      this.report('FEATURESHAREWHATSAPP', project);
      this.sharing.share(kind, link);
    };
    const actions = [
      this.action('btn_ShareViaEmail', () => this.writeEmail(project, file)),
      this.action('btn_ShareViaWhatsapp', sendLink(ShareKind.WhatsApp)),
    ];
    if (this.globals.isLineShareApplicable())
      actions.push(this.action('btn_ShareViaLine', sendLink(ShareKind.Line)));
    return actions;
  }

  private writeEmail(project: ProjectRecord, file: ViewerFile): void {
    this.report('FEATUREDSHAREEMAIL', project);
    this.sharing.share(ShareKind.Email, String(project.Id), {
      body: '',
      files: [file],
      source: this.detail.projectViewSource,
      marketPlaceGATypes: 'PROJECT_FEATUREEMAIL_SUCCESS',
      myProjectGATypes: 'MY_PROJECT_FEATUREEMAIL_SUCCESS',
    });
  }

  private action(text: string, CallbackHandler: () => void): ActionSheetItem {
    return { Text: this.translation.translate(text), CallbackHandler };
  }

  /** These two report whether the record itself is featured, not where the user found it. */
  private report(
    action: 'FEATURESHAREWHATSAPP' | 'FEATUREDSHAREEMAIL',
    { IsFeatured }: ProjectRecord,
  ): void {
    this.detail.report(action, !!IsFeatured);
  }
}
