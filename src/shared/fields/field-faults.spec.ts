import { CustomFieldType as Kind } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import { faultOf } from './field-faults';

it.each([
  [Kind.Text, '0', undefined],
  [Kind.Text, '', 'txt_EnterRequiredDetails'],
  [Kind.Number, 0, 'txt_EnterRequiredDetails'],
  [Kind.Selection_Single, {}, 'txt_EnterRequiredDetails'],
  [Kind.Email, 'ann@', 'txt_ErrValidEmail'],
])('says of a required field of kind %i with %j: %s', (Type, value, fault) => {
  expect(faultOf({ Type, Required: true } as FieldSetting, value)).toBe(fault);
});
