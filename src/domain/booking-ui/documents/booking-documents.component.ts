import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { DocumentSlot } from '#core/models/document-slot';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import type { BookingDocuments } from './booking-documents';

/** The cards of a booking's documents, side by side where there is room. */
@Component({
  selector: 'app-booking-documents',
  imports: [NvUploadFileComponent],
  template: `
    @let owner = documents();
    @for (slot of owner.documentList(); track slot.Id) {
      <app-nv-upload-file
        desktop
        [fileConfig]="slot"
        [screenMode]="owner.screenMode()"
        (onUpload)="owner.uploadBookingDoc($event)"
        (onOpenDoc)="owner.openDoc($event)"
        (onRemoveDoc)="owner.removeUploadedDoc($event)"
        (onGenerateBookingDoc)="owner.generateBookingDocument($event)"
        (onSigningDocument)="owner.signDocument($event)"
        (onManageVersion)="onManageVersion.emit($event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 20rem), 1fr));
      gap: 18px var(--nv-5);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingDocumentsComponent {
  readonly documents = input.required<BookingDocuments>();
  /** The user wants to see a slot's versions; a page and a modal open them each in its own way. */
  readonly onManageVersion = output<DocumentSlot>();
}
