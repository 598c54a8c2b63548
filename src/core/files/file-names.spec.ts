import { mediaFileName, plainFileName, redrawnPicture, safeFileName } from './file-names';

/** A made-up name contains the time. */
const timeless = (name: string) => name.replace(/^file\d+/, 'file#');

describe('file names', () => {
  it.each([
    ['Lobby', 'https://cdn.test/7.jpg?sig=a.b', 'img', 'Lobby.jpg'],
    ['Lobby', '/media/7.PNG#top.left', 'img', 'Lobby.PNG'],
    ['Lobby', 'https://cdn.test/pictures/7', 'img', 'Lobby.jpg'],
    ['Lobby', 'https://cdn.test/show.aspx?file=7.png', 'img', 'Lobby.jpg'],
    ['Film', '/media/tour.webm?v=1.2', 'video', 'Film.webm'],
    ['Film', 'https://video.test', 'video', 'Film.mp4'],
    ['Price list', '/file.docx', 'pdf', 'Price list.pdf'],
    ['Plan.pdf', '/1', 'pdf', 'Plan.pdf'],
    ['Show flat', '/tour.html', 'VT', 'Show flat'],
  ] as const)('end as the medium does: %s at %s', (title, address, kind, expected) => {
    expect(mediaFileName(title, address, kind)).toBe(expected);
  });

  it.each([
    ['Lobby.JPEG', 'Lobby.JPEG', 'image/jpeg'],
    ['Lobby.svg', 'Lobby.png', 'image/png'],
    ['Not a.jpg.gif', 'Not a.jpg.png', 'image/png'],
    ['Level 2.5', 'Level 2.5.png', 'image/png'],
  ])('match the format that a browser saves a picture in: %s', (given, name, type) => {
    expect(redrawnPicture(given)).toEqual({ name, type });
  });

  it.each([
    ['Site Plan (A).jpg', 'SitePlanA.jpg'],
    ['แบบแปลน.jpg', 'file#.jpg'],
    ['平面图', 'file#'],
    ['../../a/b.png', 'ab.png'],
  ])('of pictures keep only characters that every system accepts: %s', (title, expected) => {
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
