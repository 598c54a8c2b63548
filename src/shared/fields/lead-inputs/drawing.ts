import { CustomFieldType, TextFieldKind } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import type { TextKind } from '../text-field/text-field.component';

/** The boxes that text kinds are typed into; the other kinds have none. */
export const textKinds = new Map<FieldSetting['Type'], TextKind>([
  [CustomFieldType.Text, 'name'],
  [CustomFieldType.TextArea, 'area'],
  [CustomFieldType.Email, 'email'],
  [CustomFieldType.Number, 'number'],
  [TextFieldKind.Input, 'text'],
  [TextFieldKind.Password, 'password'],
  [TextFieldKind.TextArea, 'area'],
]);

/** From this number on, statuses are shown in a list. */
const MANY_CHIPS = 4;
/** More choices than these open in a modal with a search. */
const MOST_IN_LIST = 10;

/** The control that draws a field; undefined for kinds that forms of this app don't ask for. */
export type Drawing = 'text' | 'chips' | 'list' | 'search' | 'phone' | 'date' | 'caption';

/** How a field with the given number of choices is drawn. */
export function drawingOf({ Type, FieldName }: FieldSetting, choices: number): Drawing | undefined {
  switch (Type) {
    case CustomFieldType.Selection_Single:
      if (FieldName === 'StatusId') return choices < MANY_CHIPS ? 'chips' : 'list';
      return choices > MOST_IN_LIST ? 'search' : 'list';
    case CustomFieldType.Selection_Multiple:
      return choices > MOST_IN_LIST ? 'search' : 'list';
    case TextFieldKind.Select:
    case TextFieldKind.DisableSelect:
      return 'list';
    case CustomFieldType.Phonefield:
      return 'phone';
    case CustomFieldType.Date:
      return 'date';
    case TextFieldKind.SelectSalesRep:
      return 'caption';
    default:
      return textKinds.has(Type) ? 'text' : undefined;
  }
}
