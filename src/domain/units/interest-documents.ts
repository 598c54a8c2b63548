import { inject, Injectable } from '@angular/core';
import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { FileService } from '#core/files/file.service';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { UiUtilService } from '#core/utility/ui-util.service';

/** Opens the document of a unit interest. */
@Injectable({ providedIn: 'root' })
export class InterestDocuments {
  private readonly device = inject(Device);
  private readonly files = inject(FileService);
  private readonly links = inject(LinkOpener);
  private readonly ui = inject(UiUtilService);

  /** The link holds the sign-in token: it is for opening only. */
  linkTo(documentId: Id, interestId: Id): string {
    const link = `${this.ui.getDocumentViewBaseLink()}&interestDocId=${encodeURIComponent(documentId)}`;
    return interestId ? `${link}&interestId=${encodeURIComponent(interestId)}` : link;
  }

  /** Shows a picture in the viewer; any other file is saved on a device and gets a new window in a browser. */
  async view(
    slot: DocumentSlot | null | undefined,
    interestId: Id,
    SubTitle: string,
  ): Promise<void> {
    if (!slot?.DefaultDocId) return;
    const { Title, DocType } = slot;
    const Url = this.linkTo(slot.DefaultDocId, interestId);
    const docType = DocumentKind.BookingDocument;
    if (DocType === 'jpg' || DocType === 'png') {
      const file = { Title, Url, type: MediaKind.IMAGE, DocType, SubTitle, RestrictShare: false };
      await this.ui.viewFile([file], { menuIcon: true, docType });
    } else if (!this.device.isNativeApp) {
      this.links.handOver(Url);
    } else if (await this.files.downloadFile(`${Title}.${DocType}`, docType, Url)) {
      await this.files.showFileDownloadToast();
    }
  }
}
