import { inject, Injectable } from '@angular/core';
import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { Documents, viewerFile } from '#core/files/documents';
import { type ModalResult, Modals } from '#core/modals/modals';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { OrganisationTexts } from '#core/organisation/organisation-texts';

/** Runs when the viewer's modal has closed. */
export type OnViewerClosed = (result: ModalResult) => void;

/** What the viewer needs to know of a document besides its slot. */
export interface ViewedDocument {
  projectId: Id;
  url: string;
  unitName: string;
  subtitle?: string;
  onClose?: OnViewerClosed;
}

const VIEWER_TYPES = ['pdf', 'jpg', 'png'];

/** Opens the documents of bookings and deposits. */
@Injectable({ providedIn: 'root' })
export class BookingViewer {
  private readonly documents = inject(Documents);
  private readonly modals = inject(Modals);
  private readonly texts = inject(OrganisationTexts);

  /** The link to a document, without the values that are empty. It contains the sign-in token. */
  linkTo(propertyId: Id, ids: Record<string, Id | null | undefined>): string {
    const query = Object.entries({ propertyId, ...ids }).map(([name, id]) =>
      id ? `&${name}=${encodeURIComponent(id)}` : '',
    );
    return this.texts.documentLinkBase() + query.join('');
  }

  /** Shows a PDF or picture in the viewer; any other file is saved on a device and gets a new window in a browser. */
  async view(slot: DocumentSlot, document: ViewedDocument): Promise<void> {
    const { projectId, url, unitName, subtitle = '', onClose } = document;
    if (!projectId || !slot.DefaultDocId) return;
    const kind = DocumentKind.BookingDocument;
    if (!VIEWER_TYPES.includes(slot.DocType?.toLowerCase() ?? ''))
      return this.documents.openOutside(slot, url, kind);

    const file = viewerFile(slot, url, { kind, projectId, subtitle });
    const named = file.type === MediaKind.PDF ? { ...file, unitName } : file;
    return this.show(named, { menuIcon: true, docType: kind }, onClose);
  }

  /** The viewer comes as a modal, so that a form below it keeps what was typed. */
  show(file: ViewerFile, options?: FileViewerOptions, onClose?: OnViewerClosed): Promise<void> {
    return this.modals.open('fileViewer', { files: [file], options, viewAsModal: true }, onClose, {
      styleClass: 'modal-full-screen',
    });
  }
}
