import { drawableFields } from '#core/functions/custom-form/checks';
import { isRequired } from '#core/functions/custom-form/field-values';
import type { FieldSetting } from '#core/models/field-setting';
import type { InterestConfig, LeadConfig } from '#core/models/locale-settings';

/** What an organisation asks when an interest is recorded. Each list has its required fields first. */
export interface InterestFields {
  buyer: readonly FieldSetting[];
  /** The interest's own fields, without those of the cheque. */
  general: readonly FieldSetting[];
  chequeNumber?: FieldSetting;
  chequeImage?: FieldSetting;
}

const CHEQUE_NUMBER = 'chequeNum';
const CHEQUE_IMAGE = 'chequeImage';

/** Picks the fields of an interest from the settings, which stay as they are. */
export function interestFields(leads: LeadConfig, interests: InterestConfig): InterestFields {
  const own = interests.InterestCustomField ?? [];
  const named = (name: string) => drawableFields(own).find(({ FieldName }) => FieldName === name);
  return {
    buyer: inOrder((leads.BuyerFieldSettings ?? []).filter((field) => field.UnitInterest)),
    general: inOrder(
      own.filter(({ FieldName }) => ![CHEQUE_NUMBER, CHEQUE_IMAGE].includes(FieldName)),
    ),
    chequeNumber: named(CHEQUE_NUMBER),
    chequeImage: named(CHEQUE_IMAGE),
  };
}

function inOrder(fields: readonly FieldSetting[]): FieldSetting[] {
  return drawableFields(fields).sort(
    (a, b) =>
      Number(isRequired(b)) - Number(isRequired(a)) ||
      (a.DisplayOrder ?? 0) - (b.DisplayOrder ?? 0),
  );
}
