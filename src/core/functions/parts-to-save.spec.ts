import { type Keeper, partsToSave, type RecordVersions } from './parts-to-save';

interface Parts {
  phone?: string;
  price?: { total: number; discount: number };
  payments?: { Id?: string; Amount: number | string; Cheque?: string; IsCash?: boolean | 1 }[];
}

const before: Parts = { phone: '1', price: { total: 10, discount: 0 }, payments: [] };
const [first, typo, corrected] = [{ Amount: 5 }, { Amount: 5000 }, { Amount: 50_000 }];

it.each<[string, Partial<RecordVersions<Parts>>, Parts, string[]]>([
  ['only the user has changed something', { entered: { phone: '2' } }, { phone: '2' }, []],
  ['only others have', { now: { phone: '3' } }, { phone: '3' }, []],
  ['others have removed a part', { now: { payments: undefined } }, { payments: undefined }, []],
  [
    'each has changed another part',
    { entered: { phone: '2' }, now: { payments: [first] } },
    { phone: '2', payments: [first] },
    [],
  ],
  [
    'both have changed it alike',
    { entered: { phone: '2' }, now: { phone: '2' } },
    { phone: '2' },
    [],
  ],
  [
    'both have changed it',
    { entered: { phone: '2' }, now: { phone: '3' } },
    { phone: '2' },
    ['phone'],
  ],
  [
    'each has changed another figure of the price',
    {
      entered: { price: { total: 9, discount: 1 } },
      now: { price: { total: 14, discount: 0 } },
    },
    { price: { total: 9, discount: 1 } },
    ['price'],
  ],
  [
    'the form has preset what others have changed',
    { entered: { phone: '+60' }, shown: { phone: '+60' }, now: { phone: '3' } },
    { phone: '3' },
    [],
  ],
  [
    'a payment was saved without a reply, and corrected since',
    {
      entered: { payments: [corrected] },
      sent: [{ payments: [{ ...typo, IsCash: true }] }],
      now: { payments: [{ Id: 'P1', Amount: '5000', IsCash: 1 }] },
    },
    { payments: [corrected] },
    [],
  ],
  [
    'the service has tidied what was saved without a reply, and the user has taken a part of it back',
    {
      entered: { phone: 'Ext. 2 ' },
      sent: [{ phone: 'Ext. 2 ', price: { total: 8.995, discount: 1.005 } }],
      now: { phone: 'ext. 2', price: { total: 8.99, discount: 1.01 } },
    },
    { phone: 'Ext. 2 ' },
    [],
  ],
  [
    'a discount was saved without a reply and taken back, and the service has changed it',
    { sent: [{ price: { total: 9, discount: 1 } }], now: { price: { total: 8, discount: 2 } } },
    {},
    ['price'],
  ],
  [
    'the service writes the same differently with each reply',
    {
      entered: { price: { total: 9, discount: 1 } },
      now: { price: { total: '10.00' as never, discount: 0 }, payments: null as never },
    },
    { price: { total: 9, discount: 1 }, payments: null as never },
    [],
  ],
  [
    'others have added one to a payment that was saved without a reply',
    {
      entered: { payments: [corrected] },
      sent: [{ payments: [typo] }],
      now: { payments: [{ Id: 'P1', Amount: '5000' }, first] },
    },
    { payments: [corrected] },
    ['payments'],
  ],
  [
    'others have completed a payment that was saved without a reply',
    {
      entered: { payments: [corrected] },
      sent: [{ payments: [typo] }],
      now: { payments: [{ Id: 'P1', Amount: '5000', Cheque: '0077' }] },
    },
    { payments: [corrected] },
    ['payments'],
  ],
])('where %s', async (_, { entered, shown, now, sent }, mine, disputed) => {
  const versions = {
    before,
    entered: { ...before, ...entered },
    shown: { ...before, ...shown },
    now: { ...before, ...now },
    sent: sent?.map((parts) => ({ ...before, ...parts })),
  };
  const answering = (keeper?: Keeper) => vi.fn(() => Promise.resolve(keeper));
  const ask = answering('mine');
  expect(await partsToSave(versions, ask)).toEqual({ ...before, ...mine });
  expect(ask.mock.calls.flat()).toEqual(disputed);
  if (!disputed.length) return;
  expect(await partsToSave(versions, answering('theirs'))).toEqual(versions.now);
  expect(await partsToSave(versions, answering())).toBeUndefined();
});
