import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import type { Ballot } from '#domain/ballots/ballot';
import { type BallotSetup, formSettings, groupFields } from '../ballot-setup';
import { firstFault } from './ballot-checks';
import { BallotDraft, type BallotSection } from './ballot-draft';
import { getBallotObject } from './ballot-record';
import { BuyerBlock } from './buyer-block';
import type { FieldBlock } from './field-block';

const field = (FieldName: string, more: Partial<FieldSetting> = {}): FieldSetting => ({
  FieldName,
  Label: FieldName,
  Type: CustomFieldType.Text,
  ...more,
});
const address = field('Address1', { Editable: true });
const setup: BallotSetup = {
  projectId: 'P',
  ballotFields: [field('BallotNumber', { Required: true }), field('Remarks')],
  buyerFields: [
    field('Name', { Required: true, Editable: false }),
    field('Email', { Editable: true }),
    field('Passport', { Editable: true }),
    address,
    field('Country', {
      Type: CustomFieldType.Selection_Single,
      SelectionValues: [{ Value: 7, Label: 'Singapore' }],
    }),
  ],
  ballotTemplates: [{ TemplateId: 'cheque', Title: 'Cheque', Required: true }],
  buyerTemplates: [
    { TemplateId: 'passport', Title: 'Passport' },
    { TemplateId: 'payslip', Title: 'Payslip' },
  ],
  showsInterests: true,
  showsPriorities: true,
  maxUnits: 5,
  isLaunched: false,
};
const stored = (TemplateId: string, DefaultDocId: string) => ({
  TemplateId,
  DefaultDocId,
  Title: '',
});
const dana = {
  Id: 'L1',
  Name: 'Dana',
  Passport: 'K1',
  PropertyId: 'Q',
  LeadDocuments: [stored('passport', 'd2'), stored('of another project', 'd3')],
};
const ballot: Ballot = {
  Id: 'b1',
  BallotDocs: [stored('cheque', 'd1')],
  Buyers: [dana],
  Interests: [{ InterestId: 'i1', UnitId: 'u1' }],
  BallotUnits: [{ UnitId: 'u2' }],
};

const key = (text: string) => text;
const editOf = (section: BallotSection, of = ballot) =>
  new BallotDraft(setup, { ballot: of, section });
const sent = (draft: BallotDraft) => {
  const buyers = draft.buyers().map((buyer) => buyer.values());
  const record = getBallotObject(draft, { stored: draft.edit?.ballot, buyers });
  return JSON.parse(JSON.stringify(record)) as ReturnType<typeof getBallotObject>;
};
const type = (block: FieldBlock, name: string, modal: string) =>
  block.take(field(name), { type: name, modal });
const upload = (block: FieldBlock, index: number, DefaultDocId: string) =>
  block.putDocument(block.slots()[index]!.Id!, (slot) => ({
    ...slot,
    DefaultDocId,
    IsTempFile: true,
  }));

describe('the record', () => {
  it('of a new ballot has the known fields, filled slots under their document, and counts empty rows', () => {
    const draft = new BallotDraft(setup);
    type(draft.details, 'BallotNumber', 'B-100');
    type(draft.details, 'Remarks', 'not sent');
    upload(draft.details, 0, 'd9');
    draft.priorities.add();
    draft.priorities.fill(draft.priorities.rows()[1]!, { UnitId: 'u5' });
    expect(sent(draft)).toEqual({
      PropertyId: 'P',
      BallotNumber: 'B-100',
      BallotDocs: [expect.objectContaining({ Id: 'd9', TemplateId: 'cheque' })],
      Buyers: [{ PropertyId: 'P', LeadDocuments: [] }],
      BallotUnits: [{ UnitId: 'u5', OrderNumber: 2 }],
    });
    expect(draft.details.slots()[0]?.Id).not.toBe('d9');
  });

  it.each<[BallotSection, object]>([
    ['ballot', { BallotDocs: [expect.objectContaining({ Id: 'd1' })] }],
    [
      'buyer',
      {
        Buyers: [
          {
            ...dana,
            LeadDocuments: [expect.objectContaining({ Id: 'd2' }), dana.LeadDocuments[1]],
          },
        ],
      },
    ],
    ['unit', { BuyerId: 'L1', InterestId: 'i1', Units: ['u1'] }],
    ['unit-priority', { BuyerId: 'L1', BallotUnits: [{ UnitId: 'u2', OrderNumber: 1 }] }],
  ])('of the section "%s" contains nothing else', (section, fields) => {
    expect(sent(editOf(section))).toEqual({ Id: 'b1', PropertyId: 'P', ...fields });
  });
});

it('a draft is changed by the user, not by the start values of its fields', () => {
  const draft = editOf('ballot');
  type(draft.details, 'Remarks', 'stored');
  draft.details.begin();
  expect(draft.isChanged).toBe(false);
  type(draft.details, 'Remarks', 'typed');
  expect(draft.isChanged).toBe(true);
});

describe('the check', () => {
  it('reports one fault at a time, a short number last', () => {
    const draft = new BallotDraft(setup);
    const mends = [
      () => type(draft.details, 'BallotNumber', 'B-10 '),
      () => upload(draft.details, 0, 'd9'),
      () => type(draft.buyers()[0]!.block, 'Name', 'Pia'),
      () => type(draft.details, 'BallotNumber', 'B-100'),
      () => undefined,
    ];
    const told = mends.map((mend) => {
      const fault = firstFault(draft, key);
      mend();
      return fault?.message;
    });
    expect(told).toEqual([
      'txt_EnterRequiredDetails',
      'Please upload Cheque',
      'txt_EnterRequiredDetails',
      'mesg_InvalidBallot',
      undefined,
    ]);
  });

  it('ignores missing values of a known buyer that can’t be entered, and requires an interest in their own section', () => {
    const bare = { Id: 'b1', Buyers: [{ Id: 'L2' }], Interests: null };
    expect(firstFault(editOf('buyer', bare), key)).toBeUndefined();
    expect(firstFault(editOf('unit', bare), key)?.message).toBe('mesg_SelectUnitInterest');
  });
});

describe('a buyer', () => {
  it.each([
    [undefined, true],
    [false, undefined],
    [0, undefined],
  ])('whose lead lacks a required value, with Editable %s: can enter it: %s', (Editable, opens) => {
    const buyerFields = [field('Name', { Required: true, Editable })];
    const { block } = new BuyerBlock({ ...setup, buyerFields }, { Id: 'L2' });
    expect([block.fields[0]?.Editable || undefined, !!block.check(key)]).toEqual([opens, !!opens]);
  });

  it.each<[string, (buyer: BuyerBlock) => unknown, boolean]>([
    ['a name', ({ block }) => type(block, 'Name', 'Pia'), false],
    ['an e-mail address', ({ block }) => type(block, 'Email', 'typed@x.test'), true],
    ['a file', ({ block }) => upload(block, 1, 'fresh'), true],
  ])('for whom %s was entered leaves none of it to a lead', (_, enter, isMore) => {
    const draft = new BallotDraft(setup);
    const [buyer] = draft.buyers() as [BuyerBlock];
    buyer.block.begin();
    enter(buyer);
    expect(buyer.hasMoreThanName).toBe(isMore);
    draft.takeOver(buyer, { Id: 'L3' });
    expect(sent(draft).Buyers).toEqual([{ Id: 'L3', PropertyId: 'P', LeadDocuments: [] }]);
  });

  it.each([
    ['R', 'R'],
    ['', 'Q'],
  ])('whose project field reports %j is sent with %j', (reported, PropertyId) => {
    const draft = editOf('buyer');
    const { block } = draft.buyers()[0]!;
    block.begin();
    type(block, 'PropertyId', reported);
    expect(sent(draft).Buyers).toMatchObject([{ PropertyId }]);
  });

  it('shows the parts of a picked address in their fields, and typing touches none', () => {
    const buyer = new BallotDraft(setup).buyers()[0]!;
    const context = buyer.block.context();
    buyer.takeAddress(address, { FormattedAddress: '12 La' });
    expect(buyer.block.context()).toBe(context);
    const parts = { Country: 'Singapore', Postcode: '098112', Area: '' };
    buyer.takeAddress(address, { FormattedAddress: '12 Lantern Quay', ...parts });
    expect(buyer.block.context().data).toEqual({ Country: '7', PostalCode: '098112' });
  });
});

describe('the settings', () => {
  it('show a heading once for a run of fields', () => {
    const sets = ['ballot.General', undefined, 'other.General', 'Deposit'];
    const groups = groupFields(
      sets.map((FieldsetName) => field('', { FieldsetName })),
      key,
    );
    expect(groups.map(({ heading, fields }) => [heading, fields.length])).toEqual([
      ['lbl_General', 3],
      ['lbl_Deposit', 1],
    ]);
  });

  it('may lack every list', () => {
    expect(formSettings({ BallotFieldSettings: [field('PaymentMethod')] })).toMatchObject({
      ballotFields: [{ SelectionValues: [] }],
      showsInterests: false,
      showsPriorities: false,
    });
  });
});
