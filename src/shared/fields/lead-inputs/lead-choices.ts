import { LostOrderNo } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { FieldOption, FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';

/** The choices of a status or stage field. A lead that doesn't exist yet can't be in a final stage. */
export function offeredChoices(
  field: FieldSetting,
  isNewLead: boolean,
  states: readonly { Id: Id; OrderNo: number }[],
): readonly FieldOption[] {
  const options = field.SelectionValues ?? [];
  const last = isNewLead && states.find(({ OrderNo }) => OrderNo === LostOrderNo);
  return last ? options.filter(({ Value }) => !sameId(Value, last.Id)) : options;
}

/** The choices with one that is shown but disabled. */
export function withLocked(
  options: readonly FieldOption[],
  locked: Id | undefined,
): readonly FieldOption[] {
  return locked === undefined
    ? options
    : options.map((option) =>
        sameId(option.Value, locked) ? { ...option, disable: true } : option,
      );
}

/** The position of a field in the section of a lead's source and campaign. */
export function attribution(
  { FieldName }: FieldSetting,
  fields: readonly FieldSetting[],
): { opens: boolean; closes: boolean } {
  const has = (name: string) => fields.some((field) => field.FieldName === name);
  const isSource = FieldName === 'SourceId' && fields.length > 0;
  const isCampaign = FieldName === 'CampaignId' && fields.length > 0;
  return {
    opens: isSource || (isCampaign && !has('SourceId')),
    closes: isCampaign || (isSource && !has('CampaignId')),
  };
}
