import { CustomFieldType } from '#core/constants/form-codes';
import { hasStored } from '#core/functions/custom-form/field-values';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { type FieldRow, fieldRows, type RowFormat } from '#domain/bookings/field-rows';
import type { InterestFields } from '#domain/interests/interest-fields';
import type { UnitInterestDetail } from '#domain/units/records/interest-records';

/** A row with its field. */
export interface NamedRow extends FieldRow {
  name: string;
}

/** The configured values of an interest, ready to show. */
export function interestSections(
  interest: UnitInterestDetail,
  fields: InterestFields,
  format: RowFormat,
) {
  const { BuyerData } = interest;
  return {
    buyer: BuyerData && shownRows(fields.buyer, BuyerData, format),
    general: shownRows(fields.general, interest, format),
    chequeNumber: fields.chequeNumber && fieldRows([fields.chequeNumber], interest, format),
  };
}

/** A field without a value is left out, but a "no" is an answer. */
function shownRows(
  fields: readonly FieldSetting[],
  values: FormValues,
  format: RowFormat,
): NamedRow[] {
  return fields
    .filter(
      (field) => field.Type === CustomFieldType.Yes_No || hasStored(field, values[field.FieldName]),
    )
    .flatMap((field) =>
      fieldRows([field], values, format).map((row) => ({ ...row, name: field.FieldName })),
    );
}
