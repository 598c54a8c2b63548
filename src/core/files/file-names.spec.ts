import { plainFileName, safeFileName } from './file-names';

/** A made-up name holds the time. */
const timeless = (name: string) => name.replace(/^file\d+/, 'file#');

describe('file names', () => {
  it.each([
    ['Site Plan (A).jpg', 'SitePlanA.jpg'],
    ['แบบแปลน.jpg', 'file#.jpg'],
    ['平面图', 'file#'],
    ['../../a/b.png', 'ab.png'],
  ])('keep of a picture what every system takes: %s', (title, expected) => {
    expect(timeless(plainFileName(title))).toBe(expected);
  });

  it.each([
    ['Deposit receipt (2).pdf', 'Deposit receipt (2).pdf'],
    ['แบบแปลน.pdf', 'แบบแปลน.pdf'],
    ['../../etc/x\\y\n.pdf', '_.._etc_x_y_.pdf'],
    ['..', 'file#'],
    ['.docx', 'file#.docx'],
  ])('keep a document in its folder: %s', (title, expected) => {
    expect(timeless(safeFileName(title))).toBe(expected);
  });
});
