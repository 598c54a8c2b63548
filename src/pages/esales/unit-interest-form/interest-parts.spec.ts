import { CustomFieldType as Type } from '#core/constants/form-codes';
import { partsToSave } from '#core/functions/parts-to-save';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { interestFields } from '#domain/interests/interest-fields';
import type { UnitInterestFormState } from '#domain/interests/interest-links';
import { InterestDraft } from './interest-draft';
import { versionsOf } from './interest-parts';

const field = (FieldName: string): FieldSetting => ({
  FieldName,
  Label: FieldName,
  Type: Type.Text,
  Required: true,
  UnitInterest: true,
});
const fields = interestFields(
  { BuyerFieldSettings: ['Name', 'Email', 'Address1'].map(field) },
  { InterestCustomField: [field('Purpose'), field('chequeImage')] },
);
const draftOf = (state: UnitInterestFormState) =>
  new InterestDraft({
    ...state,
    project: { Id: 'p' },
    fields,
    callingCodes: [],
    translate: (key) => key,
  });

const dana = { Id: 'l1', Name: 'Dana', Email: 'old', Address1: 'old' };
const omar = { Id: 'l2', Name: 'Omar', Email: 'omar', Address1: 'quay' };
const stored = { Id: 'i', BuyerData: dana, Purpose: 'live', DocumentId: 'f1' };
const picked = Object.entries(omar).map(([Field, Value]) => ({ Field, Value }));
const type = (name: string) => (draft: InterestDraft) =>
  draft.buyer.compulsory.record.enter(name, 'mine');
const note = (draft: InterestDraft) => draft.extras.enter('comment', 'mine');

it.each<[string, (draft: InterestDraft) => unknown, object, FormValues, string[]]>([
  [
    'the lead has another e-mail, and the user has typed the address',
    type('Address1'),
    { BuyerData: { ...dana, Email: 'new' } },
    { Email: 'new', Address1: 'mine' },
    [],
  ],
  [
    'both have changed the e-mail',
    type('Email'),
    { BuyerData: { ...dana, Email: 'new' } },
    { Email: 'mine' },
    ['Email'],
  ],
  [
    'others have put another buyer in',
    () => 0,
    { BuyerData: omar },
    { about: { leadId: 'l2' } },
    [],
  ],
  [
    'the user has typed about a buyer in whose place others have put another',
    type('Email'),
    { BuyerData: omar },
    { about: { leadId: 'l1' }, Email: 'mine', Address1: 'old' },
    ['about'],
  ],
  [
    'a lead whom the user has picked has another e-mail',
    (draft) => draft.takeLead('l2', picked),
    {},
    { about: { leadId: 'l2' }, Email: 'new', Address1: 'quay' },
    [],
  ],
  [
    'the user has uploaded a cheque',
    note,
    { DocumentId: 'f2' },
    { about: { fields: { Purpose: 'live', comment: 'mine', DocumentId: 'f2' } } },
    [],
  ],
  [
    'others have noted another purpose',
    note,
    { Purpose: 'let' },
    { about: { fields: { Purpose: 'live', comment: 'mine' } } },
    ['about'],
  ],
])('where %s', async (_, act, byOthers, saved, disputed) => {
  const draft = draftOf({ UnitInterest: stored });
  act(draft);
  const found = {
    before: draftOf({ UnitInterest: stored }),
    now: draftOf({ UnitInterest: { ...stored, ...byOthers } }),
    picked: { ...omar, Email: 'new' },
  };
  const DefaultDocId = found.now.source.UnitInterest?.DocumentId ?? undefined;
  const cheque = { Title: 'Cheque', DefaultDocId };
  const ask = vi.fn(() => Promise.resolve('mine' as const));
  expect(await partsToSave(versionsOf(draft, found, cheque), ask)).toMatchObject(saved);
  expect(ask.mock.calls.flat()).toEqual(disputed);
});
