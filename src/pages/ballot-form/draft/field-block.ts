import { signal } from '@angular/core';
import { checkDocuments, checkValues } from '#core/functions/custom-form/checks';
import { newGuid } from '#core/functions/ids';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormContext, FormValues } from '#core/models/field-setting';
import type { Translate } from '#core/models/translate';
import { emptiedSlot, withSlot } from '#domain/documents/slots';
import { FilledForm } from '#shared/fields/filled-form';

/** Why a form can't be sent, with the id of the element that shows it. */
export interface FormFault {
  message: string;
  elementId?: string;
}

/** What a block is created from. */
export interface BlockParts {
  fields: readonly FieldSetting[];
  templates: readonly DocumentSlot[];
  /** What the fields start with; none for a new block. */
  stored?: FormValues;
  /** The documents that fill the templates; the first of a template counts. */
  documents?: readonly DocumentSlot[] | null;
}

/** Configured fields with their document slots, while they are filled in: a ballot's own, or one buyer's. */
export class FieldBlock extends FilledForm {
  private readonly told = signal<FormContext>({ type: 'create' });
  private readonly documentSlots = signal<readonly DocumentSlot[]>([]);
  /** Stored documents that no slot shows, such as those for another project's templates. */
  private readonly otherDocuments: readonly DocumentSlot[];
  private isOtherDocument = false;

  readonly fields: readonly FieldSetting[];
  /** The input of each field. */
  readonly context = this.told.asReadonly();
  readonly slots = this.documentSlots.asReadonly();

  constructor({ fields, templates, stored, documents }: BlockParts) {
    super();
    this.fields = fields;
    this.told.set({ type: stored ? 'edit' : 'create', data: stored });
    const shown = templates.map(({ TemplateId }) =>
      documents?.find((document) => document.TemplateId === TemplateId),
    );
    this.documentSlots.set(templates.map((template, place) => newSlot(template, shown[place])));
    this.otherDocuments = (documents ?? []).filter((document) => !shown.includes(document));
  }

  override get isChanged(): boolean {
    return super.isChanged || this.hasOtherDocuments;
  }

  /** Whether the user has uploaded or removed a document. */
  get hasOtherDocuments(): boolean {
    return this.isOtherDocument;
  }

  /** The id of a field's element. */
  elementId(fieldName: string): string {
    return `${this.key}-${fieldName}`;
  }

  /** Shows new values in some fields, which then emit them. The other fields keep theirs. */
  show(data: FormValues): void {
    this.told.update((context) => ({ ...context, data }));
  }

  /** Puts an uploaded document into its slot. */
  putDocument(slotId: string, fill: (slot: DocumentSlot) => DocumentSlot): void {
    this.documentSlots.update((slots) => withSlot(slots, slotId, fill));
    this.isOtherDocument = true;
  }

  /** Empties a slot. The stored document stays until the next save leaves it out. */
  removeDocument(slotId: string): void {
    this.putDocument(slotId, emptiedSlot);
  }

  /**
   * Copies of the slots with a document, named after it as the service expects; none where there are no templates.
   * Those that no slot shows go along, or the service would delete them.
   */
  sentDocuments(): DocumentSlot[] | undefined {
    if (!this.documentSlots().length) return undefined;
    const filled = this.documentSlots().flatMap((slot) =>
      slot.DefaultDocId ? { ...slot, Id: slot.DefaultDocId } : [],
    );
    return [...filled, ...this.otherDocuments];
  }

  /**
   * The first field that fails, or else the first missing document. After a failure the fields mark what is missing.
   */
  check(translate: Translate, values = this.values()): FormFault | undefined {
    const { valid, message, index } = checkValues(values, this.fields, translate);
    this.told.update((context) => ({ ...context, invalid: !valid }));
    if (!valid) return { message, elementId: this.elementId(this.fields[index]!.FieldName) };
    const documents = checkDocuments(this.documentSlots());
    return documents.valid
      ? undefined
      : { message: documents.message, elementId: documents.fieldUID };
  }
}

/** A slot of its own for a template, with the document that fills it. */
function newSlot(template: DocumentSlot, document?: DocumentSlot): DocumentSlot {
  if (!document) return { ...template, Id: newGuid() };
  const { DefaultDocId, DocType, Date, SubTitle, Url, IsTempFile } = document;
  return { ...template, Id: newGuid(), DefaultDocId, DocType, Date, SubTitle, Url, IsTempFile };
}
