import { inject, Injectable } from '@angular/core';
import { ShareKind } from '../../../core/constants/share-codes';
import type { Id } from '../../../core/models/id';
import type { MenuOption } from '../../../core/models/menu-option';
import type { OrgSettings } from '../../../core/models/org-settings';
import { GlobalService } from '../../../core/state/global.service';
import { UiUtilService } from '../../../core/utility/ui-util.service';
import { ProjectDetailState } from './project-detail-state';

/** Shares a link to the project. */
@Injectable()
export class ShareMenu {
  private readonly globals = inject(GlobalService);
  private readonly ui = inject(UiUtilService);
  private readonly detail = inject(ProjectDetailState);

  /** By which ways the organisation lets its people share. */
  readonly ellipsisItems = this.ui.getShareOptions();

  onEllipsisMenuChanged({ value }: MenuOption): void {
    const { propertyId, projectViewSource } = this.detail;
    if (value === ShareKind.Email) {
      this.ui.commonShare(ShareKind.Email, propertyId, { source: projectViewSource });
      this.detail.report('SHAREEMAIL');
      return;
    }
    const text = this.detail.selectedProject()?.WhatsappSharingText ?? '';
    const link = sharedProjectAddress(propertyId, this.globals.orgSettings);
    this.ui.commonShare(value as ShareKind, `${text} ${link}`);
    if (value === ShareKind.WhatsApp) this.detail.report('SHAREWHATSAPP');
  }
}

/** Where somebody without the app sees a project. */
export function sharedProjectAddress(id: Id, settings: OrgSettings): string {
  return settings.AllowProspectAnnouncement
    ? `${settings.ProspectShareLink}project-detail/${id}`
    : `${settings.WebEmailViewerLink}?propertyId=${id}`;
}
