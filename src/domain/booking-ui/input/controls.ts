import { CustomFieldType } from '#core/constants/form-codes';
import { isName } from '#core/functions/custom-form/field-values';
import type { FieldSetting } from '#core/models/field-setting';
import { type Drawing, drawingOf } from '#shared/fields/lead-inputs/drawing';

/** The control that draws a booking's field; "own" for the kinds that screens build themselves. */
export type Control = Drawing | 'address' | 'toggle' | 'select-only' | 'own';

/** How a field is drawn; none for a document, which has a card of its own, and for unknown kinds. */
export function controlOf(field: FieldSetting): Control | undefined {
  const { Type, FieldName, SelectionValues } = field;
  if (Type === CustomFieldType.Yes_No) return 'toggle';
  if (Type === CustomFieldType.SelectOnlyField) return 'select-only';
  if (Type === CustomFieldType.Text && FieldName === 'Address1') return 'address';
  const drawing = drawingOf(field, SelectionValues?.length ?? 0);
  if (drawing && typeof Type === 'string') return 'own';
  return drawing === 'chips' ? 'list' : drawing;
}

/** Whether a field has the link that fills a buyer from a lead. */
export function offersLeads(field: FieldSetting): boolean {
  return isName(field) && !field.ReadOnly;
}
