import { FormMode } from '#core/constants/form-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import { isOn } from '../slots';

/** What the menu of a stored document can offer, each by the key of its text. */
export const SlotAction = {
  Sign: 'lbl_SignDocument',
  Generate: 'lbl_GenerateDocument',
  Replace: 'lbl_ReplaceImage',
  Versions: 'lbl_ManageVersion',
  Remove: 'btn_Remove',
} as const;
export type SlotAction = (typeof SlotAction)[keyof typeof SlotAction];

/** The menu of a stored document. Only a record that isn't saved yet can lose one. */
export function slotActions(slot: DocumentSlot, mode: FormMode): SlotAction[] {
  if (mode === FormMode.Create) return [SlotAction.Replace, SlotAction.Remove];
  const switches = [
    [SlotAction.Sign, slot.AllowSign],
    [SlotAction.Generate, slot.AllowGenerate],
    [SlotAction.Replace, slot.AllowUpload],
    [SlotAction.Versions, slot.IsMoreThan1Doc],
  ] as const;
  return switches.filter(([, flag]) => isOn(flag)).map(([action]) => action);
}

/** The icon class for a kind of file. */
export function iconOfType(docType: string | undefined): string {
  if (/^pdf$/i.test(docType ?? '')) return 'owicon-document-pdf';
  return /^docx?$/i.test(docType ?? '') ? 'owicon-document' : 'owicon-photo';
}
