import { inject, Injectable } from '@angular/core';
import { DocumentKind, UploadOwner } from '#core/constants/document-codes';
import { FileService } from '#core/files/file.service';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Ballot, BallotBuyer } from '#domain/ballots/ballot';
import { sendDocument } from '#domain/documents/send-document';
import { type DocumentSlotUpload, filledSlot, uploadForm } from '#domain/documents/slots';
import { ProjectService } from '#domain/projects/project.service';
import type { FieldBlock } from './draft/field-block';

/** Uploads, links and opens the documents of the page's ballot and of its buyers. */
@Injectable()
export class BallotDocuments {
  private readonly files = inject(FileService);
  private readonly projectId = inject(ProjectService).selectedProject?.Id;
  /** The link contains the time: a second one would load the same picture again. */
  private readonly links = new Map<string, string | undefined>();

  /** Sends a picked file and puts it into its slot. It belongs to nobody until the ballot is saved. */
  readonly upload = sendDocument<[DocumentSlotUpload, FieldBlock]>(
    ({ file }) => this.files.uploadFileToServer(uploadForm({ File: file })),
    (document, { fileId }, block) =>
      block.putDocument(fileId, (slot) => {
        const filled = { ...filledSlot(slot, document), IsTempFile: true };
        return { ...filled, Url: this.files.getFileConfigUrl(filled) ?? undefined };
      }),
  );

  /** The ballot with all its stored documents as slots that a card can show. */
  linkBallot(ballot: Ballot): Ballot {
    return {
      ...ballot,
      BallotDocs: ballot.BallotDocs?.map((stored) => this.link(stored, UploadOwner.Ballot)),
      Buyers: ballot.Buyers?.map((buyer) => this.linkBuyer(buyer)),
    };
  }

  /** The same for one buyer. */
  linkBuyer(buyer: BallotBuyer): BallotBuyer {
    const LeadDocuments = buyer.LeadDocuments?.map((one) => this.link(one, UploadOwner.Buyer));
    return { ...buyer, LeadDocuments };
  }

  /** Shows a slot's document. Only pictures already have an address. */
  open(slot: DocumentSlot, owner: UploadOwner): void {
    const asked = slot.IsTempFile ? UploadOwner.None : owner;
    const kind = DocumentKind.BookingDocument;
    void this.files.viewUploadedFile(slot, kind, asked, !slot.Url, this.projectId);
  }

  private link(stored: DocumentSlot, owner: UploadOwner): DocumentSlot {
    const slot = { ...stored, DefaultDocId: stored.Id, IsTempFile: undefined };
    const key = `${owner}/${stored.Id}`;
    if (!this.links.has(key))
      this.links.set(key, this.files.getFileConfigUrl(slot, owner, true) ?? undefined);
    return { ...slot, Url: this.links.get(key) };
  }
}
