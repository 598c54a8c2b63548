import { CustomFieldType as Type } from '#core/constants/form-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { interestFields } from '#domain/interests/interest-fields';
import type { UnitInterestFormState } from '#domain/interests/interest-links';
import { firstFault } from './interest-checks';
import { InterestDraft } from './interest-draft';
import { partsOf, requestOf as interestRequest } from './interest-parts';

const field = (FieldName: string, type: Type, Required = false): FieldSetting => ({
  FieldName,
  Label: '',
  Type: type,
  Required,
  UnitInterest: true,
});
const SelectionValues = ['None', 'One', 'Two'].map((Label, Value) => ({ Value, Label }));
const fields = interestFields(
  {
    BuyerFieldSettings: [
      { ...field('Race', Type.Selection_Single), SelectionValues },
      { ...field('Wishes', Type.Selection_Multiple), SelectionValues },
      field('Email', Type.Email),
      field('Passport', Type.Text),
      field('Name', Type.Text, true),
      field('Mobile', Type.Phonefield, true),
      { ...field('Budget', Type.Number, true), UnitInterest: false },
    ],
  },
  { InterestCustomField: [field('Until', Type.Date), field('chequeNum', Type.Text, true)] },
);
const draftOf = (state: UnitInterestFormState) =>
  new InterestDraft({
    ...state,
    project: { Id: 'p' },
    fields,
    callingCodes: ['65'],
    translate: (key) => key,
  });

/** The form as it is sent when nobody else has changed anything. */
const requestOf = (draft: InterestDraft, cheque?: DocumentSlot, isDuplicateMeant?: boolean) => {
  const sent = { leadId: draft.buyer.id, isDuplicateMeant };
  return interestRequest(draft.source, partsOf(draft, cheque), sent);
};

const dana = { Name: 'Dana', Mobile: '+65 91234567' };
const stored = {
  Id: 'i',
  AgentId: 'a',
  BuyerData: { Id: 'l1', ...dana, Passport: 'K1', Race: 0 },
  ListUnitName: [{ UnitId: 'u1', UnitName: '#01' }],
  Until: '2026-03-05T00:00:00',
  chequeNum: '12',
  comment: 'High floor',
};

describe('an interest as it is sent', () => {
  it('gives a stored one back as it was, with an empty slot in its place', () => {
    const draft = draftOf({ UnitInterest: stored });
    draft.units.add();
    expect(requestOf(draft, { Title: 'Cheque' }, false)).toEqual({
      Units: ['u1', null],
      Buyers: [{ PropertyId: 'p', ...dana, Passport: 'K1', Race: 0, AgentId: 'a' }],
      InterestFields: {
        Id: 'i',
        Until: '2026-3-5',
        chequeNum: '12',
        comment: 'High floor',
        DocumentId: null,
      },
    });
  });

  it('names the lead that a new one was opened for, with its optional values', () => {
    const draft = draftOf({ BuyerDetail: { Id: 'l2', ...dana, Email: 'd@x.test', Budget: 5 } });
    draft.salesRep.set('a');
    expect(requestOf(draft, undefined, true)).toEqual({
      Units: [null],
      Buyers: [
        { PropertyId: 'p', Duplicate: true, Id: 'l2', ...dana, Email: 'd@x.test', AgentId: 'a' },
      ],
      InterestFields: { DocumentUploadedBy: 'a' },
    });
  });

  it('asks for no phone where the lead has two in one text, and keeps them', () => {
    const Mobile = '9123 4567 / 9876 5432';
    const draft = draftOf({ BuyerDetail: { Id: 'l2', Name: 'Dana', Mobile } });
    expect(draft.showsBuyer).toBe(false);
    expect(requestOf(draft).Buyers).toMatchObject([{ Id: 'l2', Name: 'Dana', Mobile }]);
  });

  it.each([
    ['91234567', '+65 91234567', ['Mobile']],
    ['ask his wife', undefined, []],
  ])('has the phone "%s" of a picked lead as the form shows it: %s', (Value, sent, locked) => {
    const draft = draftOf({});
    draft.takeLead('l3', [{ Field: 'Mobile', Value }]);
    expect(requestOf(draft).Buyers[0]?.['Mobile']).toBe(sent);
    expect(draft.lockedNames()).toEqual(locked);
  });

  it('leaves a picked lead its choices that are no longer on offer', () => {
    const draft = draftOf({});
    draft.takeLead('l3', [
      { Field: 'Race', Value: '99' },
      { Field: 'Wishes', Value: '2,99' },
    ]);
    expect(requestOf(draft).Buyers).toMatchObject([{ Race: '99', Wishes: '2,99' }]);
  });

  it('starts with defaults where its lead has nothing, unless it is stored', () => {
    const BuyerDetail = { Id: 'l2', Name: 'Dana' };
    const picked = draftOf({});
    picked.takeLead('l3', [{ Field: 'Name', Value: 'Cy' }]);
    const drafts = [
      picked,
      draftOf({ BuyerDetail }),
      draftOf({ BuyerDetail, UnitInterest: stored }),
    ];
    const keepsEmpty = drafts.map(({ buyer }) => buyer.compulsory.record.isStored);
    expect(keepsEmpty).toEqual([false, false, true]);
  });

  it('has nothing of the earlier buyer when another lead is picked', () => {
    const draft = draftOf({ UnitInterest: stored });
    draft.buyer.optional.record.enter('Email', 'own@x.test');
    draft.takeLead('l3', [{ Field: 'LastName', Value: 'Aziz' }]);
    expect(requestOf(draft).Buyers).toEqual([
      { PropertyId: 'p', Id: 'l3', Name: 'Aziz', AgentId: 'a' },
    ]);
    expect(draft.lockedNames()).toEqual(['Name']);
  });

  it('is about another person with another lead, name or phone', () => {
    const draft = draftOf({});
    const persons = [
      () => draft.buyer.patch(() => dana),
      () => draft.buyer.patch(() => ({ Passport: 'K1' })),
      () => draft.buyer.patch(() => ({ Mobile: { value: '65', number: '98765432' } })),
      () => draft.takeLead('l3', []),
    ].map((change) => (change(), draft.person));
    expect(persons.map((one) => persons.indexOf(one))).toEqual([0, 0, 2, 3]);
  });

  it.each([
    [['l3'], '12', undefined],
    [['l3'], '34', undefined],
    [['l3', 'l1'], '34', '12'],
  ])('with the leads %j picked, the cheque number %s goes out as %s', (ids, shown, sent) => {
    const draft = draftOf({ UnitInterest: stored });
    draft.extras.enter('chequeNum', shown);
    for (const id of ids) draft.takeLead(id, [{ Field: 'Name', Value: 'Aziz' }]);
    expect(requestOf(draft).InterestFields['chequeNum']).toBe(sent);
  });
});

describe('a note goes out with the buyer it is about', () => {
  const name = { Name: 'Pia' };
  const phone = { Mobile: { value: '65', number: '91234567' } };
  it.each<[string, UnitInterestFormState, FormValues, string[], string | undefined]>([
    ['the first buyer', {}, {}, ['l3'], 'Likes the sea'],
    ['a lead whose name was typed to find them', {}, name, ['l3'], 'Likes the sea'],
    ['no lead in place of a buyer who was typed in', {}, phone, ['l3'], undefined],
    ['no second lead', {}, {}, ['l2', 'l3'], undefined],
    ['no other lead than the stored one', { UnitInterest: stored }, {}, ['l3'], undefined],
    [
      'the stored buyer, who is picked again',
      { UnitInterest: stored },
      {},
      ['l3', 'l1'],
      'High floor',
    ],
  ])('%s', (_, state, typed, ids, sent) => {
    const draft = draftOf(state);
    for (const [field, value] of Object.entries(typed))
      draft.buyer.compulsory.record.enter(field, value);
    draft.extras.enter('comment', 'Likes the sea');
    for (const id of ids) draft.takeLead(id, [{ Field: 'Name', Value: 'Aziz' }]);
    expect(requestOf(draft).InterestFields['comment']).toBe(sent);
  });
});

describe('the fault that is reported', () => {
  const buyer = 'txt_EnterRequiredBuyerDetails';
  it.each<[FormValues, FormValues, string | undefined]>([
    [{}, {}, undefined],
    [{ chequeNum: '', DocumentId: '', AgentId: '' }, { Name: '' }, 'txt_EnterRequiredDetails'],
    [{ DocumentId: '', AgentId: '' }, { Name: '' }, 'mesg_DocumentNeedUpload'],
    [{ AgentId: '' }, { Name: '' }, 'mesg_InvalidSaleRep'],
    [{}, { Name: '', Mobile: { value: '65', number: 'x' } }, buyer],
    [{}, { Mobile: {} }, buyer],
    [{}, { Mobile: { value: '65', number: '' }, Email: 'x' }, 'txt_ErrValidPhone'],
    [{}, { Email: 'x' }, 'txt_ErrValidEmail'],
  ])('with %j and the buyer %j: %s', (changes, typed, message) => {
    const UnitInterest = { ...stored, DocumentId: 'd.jpg', ...changes };
    const draft = draftOf({ UnitInterest });
    draft.buyer.patch(() => typed);
    const cheque = { Title: '', Required: true, DefaultDocId: UnitInterest.DocumentId };
    expect(firstFault(draft, cheque)?.message).toBe(message);
  });

  it("isn't about an optional value of a lead, which the form doesn't show", () => {
    const draft = draftOf({ UnitInterest: stored, BuyerDetail: { Id: 'l1', Email: 'x' } });
    expect(firstFault(draft, undefined)).toBeUndefined();
  });
});
