import { inject, signal } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { isRequired } from '#core/functions/custom-form/field-values';
import { dateOrAsIs } from '#core/functions/dates';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { sendDocument } from '#domain/documents/send-document';
import { type DocumentSlotUpload, uploadForm } from '#domain/documents/slots';
import type { UnitInterestDetail } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';

/** The document slot for an interest's cheque. Create it in an injection context. */
export class InterestCheque {
  private readonly units = inject(UnitService);
  private readonly events = inject(CommunicationService);
  private readonly texts = inject(OrganisationTexts);
  private readonly current = signal<DocumentSlot | undefined>(undefined);
  /** The cheque of the stored interest. */
  private stored?: DocumentSlot;
  /** The interest that uploads are saved into at once; without one they wait until the form is saved. */
  private owner?: Id;

  /** None while the organisation asks for no cheque and none is stored. */
  readonly slot = this.current.asReadonly();

  /** Sends a file and shows it. */
  readonly upload = sendDocument(
    ({ file }: DocumentSlotUpload) =>
      this.units.uploadInterestDocument(uploadForm({ File: file, InterestId: this.owner })),
    ({ Id, DocType, Date, SubTitle }) => this.show(`${Id}.${DocType}`, Date, SubTitle),
    { announce: () => this.events.setInterestChanged([]) },
  );

  /** @param interestId None for an interest that isn't saved yet. */
  constructor(
    private readonly field: FieldSetting | undefined,
    private readonly interestId?: Id,
  ) {
    this.owner = interestId;
    this.remove();
  }

  /** An uploaded cheque waits for the form to be saved. */
  get isWaiting(): boolean {
    return !this.owner && !!this.current()?.DefaultDocId;
  }

  /** Another buyer has no cheque yet. That of the stored interest returns with its own buyer. */
  startOver(isStoredBuyer = false): void {
    this.owner = isStoredBuyer ? this.interestId : undefined;
    if (isStoredBuyer && this.stored) this.current.set(this.stored);
    else this.remove();
  }

  /** Shows the cheque of a stored interest, or that it has none. */
  showStored({ DocumentId, DocumentUploadTime, DocumentUploadedBy }: UnitInterestDetail): void {
    if (DocumentId) this.show(DocumentId, DocumentUploadTime, DocumentUploadedBy);
    else this.remove();
  }

  /** Empties the slot, without a request. */
  remove(): void {
    const { field } = this;
    this.current.set(
      field && { Title: field.Label, Required: isRequired(field), AllowUpload: true },
    );
  }

  /** Shows a picture in the viewer, and saves or opens any other file. */
  open(): Promise<void> {
    const slot = this.current();
    // The title names the saved file.
    const named = slot && { ...slot, Title: slot.Title || 'Cheque' };
    return this.units.viewInterestDocument(named, this.owner);
  }

  private show(documentId: string, time?: string, uploader?: string): void {
    this.current.update((slot) => ({
      ...slot,
      Title: this.field?.Label ?? '',
      AllowUpload: true,
      DefaultDocId: documentId,
      DocType: /\.(\w+)$/.exec(documentId)?.[1]?.toLowerCase() ?? 'jpg',
      Date: time && dateOrAsIs(time, `${this.texts.datePattern} HH:mm`),
      SubTitle: uploader,
      Url: this.units.getDocumentLink(documentId, this.owner),
    }));
    if (this.owner) this.stored = this.current();
  }
}
