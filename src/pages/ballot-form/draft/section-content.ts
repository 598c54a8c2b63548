import { sameMeaning } from '#core/functions/same-data';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Ballot } from '#domain/ballots/ballot';
import type { UnitSlots } from '#domain/units/unit-slots/unit-slots';
import { BallotDraft } from './ballot-draft';

/**
 * What an edited section says: its buyers or units in their order, or else the ballot's values by field name, with the
 * documents by template. The values of each buyer don't count: they belong to the lead.
 */
export type SectionContent = readonly FormValues[] | FormValues;

/** The texts of the sections' headings. */
export const SECTION_TITLES = {
  ballot: 'lbl_Ballot',
  buyer: 'lbl_Buyer',
  unit: 'lbl_UnitInterest',
  'unit-priority': 'lbl_UnitSelection',
} as const;

/** The content of the edited section as the user has it. */
export function contentOf(draft: BallotDraft): SectionContent {
  switch (draft.edit?.section) {
    case 'buyer':
      return draft.buyers().flatMap((buyer) => {
        const { Id, Name } = buyer.values();
        return Id ? { Id, Name } : Name ? { Name } : [];
      });
    case 'unit':
      return unitsIn(draft.interests);
    case 'unit-priority':
      return unitsIn(draft.priorities);
    default:
      return detailsOf(draft);
  }
}

/** The content of the same section in a stored version of the ballot. */
export function storedContent({ setup, edit }: BallotDraft, ballot: Ballot): SectionContent {
  return contentOf(new BallotDraft(setup, edit && { ...edit, ballot }));
}

/** Names the buyers or units, or the values in which the other version differs. */
export function contentInWords(
  { setup }: BallotDraft,
  content: SectionContent,
  other: SectionContent,
  textOf: (field: FieldSetting, value: unknown) => string,
): string {
  if (isList(content)) return content.map(({ Name, UnitName }) => Name ?? UnitName).join(', ');
  const differs = (name: string) => !sameMeaning(content[name], (other as FormValues)[name]);
  const values = setup.ballotFields
    .filter(({ FieldName }) => differs(FieldName))
    .map((field) => `${field.Label} ${textOf(field, content[field.FieldName]) || '–'}`);
  const documents = setup.ballotTemplates
    .filter(({ TemplateId = '' }) => differs(TemplateId))
    .map(
      ({ Title, TemplateId = '' }) =>
        `${Title} ${(content[TemplateId] as { by?: string }).by ?? '–'}`,
    );
  return [...values, ...documents].join(', ');
}

function detailsOf({ details, edit }: BallotDraft): FormValues {
  const values = details.fields.map(({ FieldName: name }) => {
    const value = details.isEntered(name) ? details.values()[name] : edit?.ballot[name];
    return [name, value ?? ''];
  });
  const documents = details
    .slots()
    .map(({ TemplateId, DefaultDocId, SubTitle }) => [
      TemplateId,
      DefaultDocId ? { DefaultDocId, by: SubTitle } : {},
    ]);
  return Object.fromEntries([...values, ...documents]) as FormValues;
}

function unitsIn(slots: UnitSlots): FormValues[] {
  const filled = slots.rows().filter(({ UnitId }) => UnitId);
  return filled.map(({ UnitId, UnitName }) => ({ UnitId, UnitName }));
}

function isList(content: SectionContent): content is readonly FormValues[] {
  return Array.isArray(content);
}
