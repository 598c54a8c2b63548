import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { fieldRows } from '#domain/bookings/field-rows';
import type { PartInWords } from '#shared/page/edited-record';
import type { InterestDraft } from './interest-draft';
import type { InterestParts } from './interest-parts';

/** Two versions of an interest in the question whose to keep. */
export interface TwoVersions {
  parts: InterestParts;
  /** The version to tell it from. */
  others: InterestParts;
  /** The form, and the stored interest: together they know all units. */
  drafts: readonly [InterestDraft, InterestDraft];
  salesRepName: (id: Id) => string | undefined;
  datePattern: string;
}

/** A part of an interest in a few words: the units, or the names and values in which it differs from the other. */
export function partInWords(
  name: string,
  { parts, others, drafts, salesRepName, datePattern }: TwoVersions,
): PartInWords {
  const [{ source, note }] = drafts;
  const { translate, fields } = source;
  const rowsOf = (all: typeof fields.buyer, values: FormValues) =>
    fieldRows(all, values, { datePattern, translate });

  if (name === 'Units') {
    const known = drafts.flatMap(({ units }) => units.rows());
    const names = parts.Units.map((id) => known.find(({ UnitId }) => sameId(UnitId, id))?.UnitName);
    return { title: translate('lbl_UnitInterest'), text: names.filter(Boolean).join(', ') };
  }
  if (name === 'AgentId') {
    const stored = drafts
      .map((draft) => draft.source.UnitInterest)
      .find((interest) => sameId(interest?.AgentId, parts.AgentId));
    const text = salesRepName(parts.AgentId) ?? stored?.AgentName ?? '';
    return { title: translate('lbl_Sales_Rep'), text };
  }
  if (name === 'about') {
    const [own, other] = [parts.about.fields, others.about.fields];
    const noted = [fields.general, note, fields.chequeNumber ?? []].flat();
    const differing = noted.filter(
      ({ FieldName }) => !sameMeaning(own[FieldName], other[FieldName]),
    );
    const texts = rowsOf(differing, own).map(({ label, value }) => `${label} ${value || '–'}`);
    const isOtherCheque = own['DocumentId'] && own['DocumentId'] !== other['DocumentId'];
    const cheque = isOtherCheque ? fields.chequeImage?.Label : undefined;
    const text = [parts.about.name, ...texts, cheque].filter(Boolean).join(', ');
    return { title: translate('lbl_Buyer'), text };
  }
  const [row] = rowsOf(
    fields.buyer.filter(({ FieldName }) => FieldName === name),
    parts,
  );
  return { title: row?.label ?? name, text: row?.value ?? '' };
}
