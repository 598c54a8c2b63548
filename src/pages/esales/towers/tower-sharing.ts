import { inject, Injectable } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import { FileService } from '#core/files/file.service';
import type { MenuOption } from '#core/models/menu-option';
import type { PageLink } from '#core/navigation/page-link';
import { Sharing } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import { ProjectTowers } from './project-towers';

/** The menu of a tower page: its address for others, and its picture. */
@Injectable()
export class TowerSharing {
  private readonly addresses = inject(SharedAddresses);
  private readonly files = inject(FileService);
  private readonly sharing = inject(Sharing);
  private readonly propertyId = inject(ProjectTowers).projectId;

  readonly ellipsisItems: readonly MenuOption[] = [
    ...this.sharing.options(),
    {
      value: ShareKind.Download,
      text: inject(TranslationService).translate('btn_Download'),
      icon: 'download',
    },
  ];

  /** Shares the address of a tower page by e-mail or messenger. */
  share(kind: ShareKind, page: Pick<PageLink, 'path'>): void {
    const { propertyId } = this;
    const address = this.addresses.ofPage(page, propertyId);
    if (kind === ShareKind.Email) this.sharing.share(kind, '', { propertyId, body: address });
    else this.sharing.share(kind, address);
  }

  /** Saves a part of the page as a JPEG of that name. */
  async download(element: HTMLElement, name: string): Promise<void> {
    await this.files.downloadStackplanAsImage(element, `${name}.jpeg`);
  }
}
