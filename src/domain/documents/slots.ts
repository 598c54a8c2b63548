import { sameId } from '#core/functions/ids';
import type { DocumentSlot, SlotSwitch } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A document as the service has stored it. */
export type UploadedDocument = Pick<DocumentSlot, 'Id' | 'DocType' | 'Date' | 'SubTitle'>;

/** The reply to an upload or a generation; without a document's id it has failed. */
export interface DocumentReply extends ServiceResponse {
  Document?: UploadedDocument | null;
}

/** A file that the user has picked for a slot. */
export interface DocumentSlotUpload {
  /** The slot's id. */
  fileId: string;
  file: File;
}

/** The document that the user wants to take out of a slot. */
export interface DocumentSlotRemoval {
  /** The slot's id. */
  fileId: string;
  defaultDocId: string;
}

/** Whether a switch of a slot is on. */
export function isOn(flag: SlotSwitch | string | undefined): boolean {
  return Number(flag) === 1;
}

/** The slot with a document in it. The address of the one before is dropped. */
export function filledSlot<Slot extends DocumentSlot>(
  slot: Slot,
  { Id, DocType, Date, SubTitle }: UploadedDocument,
): Slot {
  return { ...slot, DefaultDocId: Id, DocType, Date, SubTitle, Url: undefined };
}

/** The slot without its document. */
export function emptiedSlot<Slot extends DocumentSlot>(slot: Slot): Slot {
  return filledSlot(slot, {});
}

/** The slots with the one of this id changed. */
export function withSlot<Slot extends DocumentSlot>(
  slots: readonly Slot[],
  id: Id | undefined,
  change: (slot: Slot) => Slot,
): Slot[] {
  return slots.map((slot) => (sameId(slot.Id, id) ? change(slot) : slot));
}

/** The form of an upload, in the order given and without the entries that are empty. */
export function uploadForm(entries: Record<string, Id | File | null | undefined>): FormData {
  const form = new FormData();
  for (const [key, value] of Object.entries(entries)) {
    if (value instanceof File) form.append(key, value, value.name);
    else if (value || value === 0) form.append(key, String(value));
  }
  return form;
}
