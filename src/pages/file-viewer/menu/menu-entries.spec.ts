import { ShareKind } from '#core/constants/share-codes';
import { downloadName, menuEntries } from './menu-entries';

describe("the viewer's menu", () => {
  const ways = [{ value: ShareKind.Email, text: 'Share' }];

  it.each([
    ['browser', 'generalDocument', ['Share Save', 'Share Save', 'Share Save', 'Share']],
    ['browser', 'bookingDocument', ['Save', 'Save', 'Save', '']],
    ['android', 'bookingDocument', ['Share Save', 'Share Save', 'Share Save', 'Share']],
    ['ios', undefined, ['Share Save', 'Share Save', 'Share', 'Share']],
  ] as const)('on %s, for a %s, goes by the kind of file', (platform, docType, expected) => {
    const menus = (['img', 'video', 'pdf', 'VT'] as const).map((kind) =>
      menuEntries(kind, { platform, docType }, ways, 'Save')
        .map(({ text }) => text)
        .join(' '),
    );
    expect(menus).toEqual(expected);
  });

  it.each([
    ['android', 'bookingDocument', 'png', 'A-01_Receipt.png'],
    ['browser', 'bookingDocument', 'png', 'Receipt.png'],
    ['ios', 'bookingDocument', undefined, 'A-01_Receipt.jpg'],
    ['android', undefined, 'png', 'Receipt.jpg'],
  ] as const)('on %s names a %s of type %s', (platform, docType, DocType, expected) => {
    const file = { Title: 'Receipt', Url: '/view?name=7.a', unitName: 'A-01', DocType };
    expect(downloadName(file, 'img', { platform, docType })).toBe(expected);
  });
});
