import { inject, Injectable } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { Sharing } from '#core/sharing/sharing';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import { ProjectDetailState } from './project-detail-state';

/** Shares a link to the project. */
@Injectable()
export class ShareMenu {
  private readonly addresses = inject(SharedAddresses);
  private readonly sharing = inject(Sharing);
  private readonly detail = inject(ProjectDetailState);

  /** The ways to share that the organisation allows. */
  readonly ellipsisItems = this.sharing.options();

  onEllipsisMenuChanged({ value }: MenuOption): void {
    const { propertyId, projectViewSource } = this.detail;
    if (value === ShareKind.Email) {
      this.sharing.share(ShareKind.Email, propertyId, { source: projectViewSource });
      this.detail.report('SHAREEMAIL');
      return;
    }
    const text = this.detail.selectedProject()?.WhatsappSharingText ?? '';
    const link = this.addresses.ofProject(propertyId);
    this.sharing.share(value as ShareKind, `${text} ${link}`);
    if (value === ShareKind.WhatsApp) this.detail.report('SHAREWHATSAPP');
  }
}
