import { mergeChanges } from './merged-changes';

const buyer = (Id: number, Mobile: number, more?: object) => ({ Id, Mobile, ...more });

describe('mergeChanges', () => {
  it.each<[string, [shown: unknown, entered: unknown], [before: unknown, now: unknown], unknown]>([
    ['the user alone has changed', [1, 2], [1, 1], 2],
    ['somebody else alone has changed', [1, 1], [1, 3], 3],
    ['both have changed', [1, 2], [1, 3], 2],
    [
      'each has changed another field, and the form has a default',
      [
        { a: 1, b: 1, c: 0 },
        { a: 2, b: 1, c: 0 },
      ],
      [
        { a: 1, b: 1 },
        { a: 1, b: 3, d: 3 },
      ],
      { a: 2, b: 3, c: 0, d: 3 },
    ],
    [
      'each has changed another field of a buyer, and one has added a buyer',
      [[buyer(1, 1)], [buyer(1, 2)]],
      [[buyer(1, 1)], [buyer(1, 1, { Name: 3 }), buyer(3, 3)]],
      [buyer(1, 2, { Name: 3 }), buyer(3, 3)],
    ],
    [
      'the buyer is somebody else by now',
      [[buyer(1, 1)], [buyer(1, 2)]],
      [[buyer(1, 1)], [buyer(3, 3)]],
      [buyer(1, 2)],
    ],
    [
      'the buyers have moved up, and the user has changed the last',
      [
        [buyer(1, 1), buyer(2, 1)],
        [buyer(1, 1), buyer(2, 2)],
      ],
      [
        [buyer(1, 1), buyer(2, 1)],
        [buyer(2, 1), buyer(3, 3)],
      ],
      [buyer(1, 1), buyer(2, 2)],
    ],
    [
      'the user has saved a new buyer without a reply',
      [[buyer(1, 1)], [buyer(1, 1), { Mobile: 2 }]],
      [[buyer(1, 1)], [buyer(1, 1), buyer(2, 2)]],
      [buyer(1, 1), buyer(2, 2)],
    ],
    [
      'each has added a buyer, and the user has saved another one without a reply',
      [[buyer(1, 1)], [buyer(1, 1), { Mobile: 2 }, { Mobile: 3 }]],
      [[buyer(1, 1)], [buyer(1, 1), buyer(4, 4), buyer(2, 2)]],
      [buyer(1, 1), buyer(4, 4), buyer(2, 2), { Mobile: 3 }],
    ],
    [
      'a payment with a proof was saved without a reply',
      [[], [{ Amount: 1, PaymentDoc: { DocumentId: 'a.jpg', IsTempFile: true } }]],
      [[], [{ Amount: 1, PaymentDoc: { DocumentId: 'a.jpg', IsTempFile: false } }]],
      [{ Amount: 1, PaymentDoc: { DocumentId: 'a.jpg', IsTempFile: false } }],
    ],
    [
      'the user has added two equal payments, of which one was saved without a reply',
      [[], [{ Amount: 1 }, { Amount: 1 }]],
      [[], [{ Amount: '1' }]],
      [{ Amount: '1' }, { Amount: 1 }],
    ],
    [
      'a buyer was removed',
      [
        [buyer(1, 1), buyer(2, 1)],
        [buyer(1, 1), buyer(2, 2)],
      ],
      [[buyer(1, 1), buyer(2, 1)], [buyer(2, 1)]],
      [buyer(1, 1), buyer(2, 2)],
    ],
  ])('where %s', (_, [shown, entered], [before, now], merged) => {
    expect(mergeChanges({ entered, shown }, { before, now })).toEqual(merged);
  });
});
