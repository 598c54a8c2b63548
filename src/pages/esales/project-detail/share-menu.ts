import { inject, Injectable } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { UiUtilService } from '#core/utility/ui-util.service';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import { ProjectDetailState } from './project-detail-state';

/** Shares a link to the project. */
@Injectable()
export class ShareMenu {
  private readonly addresses = inject(SharedAddresses);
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
    const link = this.addresses.ofProject(propertyId);
    this.ui.commonShare(value as ShareKind, `${text} ${link}`);
    if (value === ShareKind.WhatsApp) this.detail.report('SHAREWHATSAPP');
  }
}
