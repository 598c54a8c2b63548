import { inject, Injectable } from '@angular/core';
import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { Documents } from '#core/files/documents';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';

/** Opens the document of a unit interest. */
@Injectable({ providedIn: 'root' })
export class InterestDocuments {
  private readonly documents = inject(Documents);
  private readonly texts = inject(OrganisationTexts);
  private readonly navigator = inject(PageNavigator);

  /** The link contains the sign-in token: it is for opening only. */
  linkTo(documentId: Id, interestId: Id): string {
    const link = `${this.texts.documentLinkBase()}&interestDocId=${encodeURIComponent(documentId)}`;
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
      await this.navigator.open(fileViewerLink, {
        files: [file],
        options: { menuIcon: true, docType },
      });
    } else await this.documents.openOutside(slot, Url, docType);
  }
}
