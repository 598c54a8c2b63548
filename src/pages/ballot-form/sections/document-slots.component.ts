import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { UploadOwner } from '#core/constants/document-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import { BallotDocuments } from '../ballot-documents';
import type { FieldBlock } from '../draft/field-block';

/** The documents of the ballot or of one buyer: the slots of a block that is filled in, or else the stored ones. */
@Component({
  selector: 'app-document-slots',
  imports: [NvUploadFileComponent],
  template: `
    @if (block(); as block) {
      @for (slot of block.slots(); track slot.Id) {
        <app-nv-upload-file
          screenMode="create"
          [id]="slot.Id"
          [fileConfig]="slot"
          (onUpload)="documents.upload($event, block)"
          (onRemoveDoc)="block.removeDocument($event.fileId)"
          (onOpenDoc)="open($event)"
        />
      }
    }
    @for (slot of stored(); track slot.Id) {
      <app-nv-upload-file
        screenMode="view"
        [fileConfig]="slot"
        [showOptions]="false"
        (onOpenDoc)="open($event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 19rem), 1fr));
      gap: var(--nv-4) var(--nv-5);
    }

    :host(:not(:empty)) {
      padding-block: var(--nv-1) var(--nv-4);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentSlotsComponent {
  protected readonly documents = inject(BallotDocuments);

  readonly owner = input.required<'Ballot' | 'Buyer'>();
  readonly block = input<FieldBlock>();
  readonly stored = input<readonly DocumentSlot[] | null>();

  protected open(slot: DocumentSlot): void {
    this.documents.open(slot, UploadOwner[this.owner()]);
  }
}
