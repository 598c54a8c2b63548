import { messageText, previewOf } from './template-texts';

const lines = (count: number) => Array.from({ length: count }, () => 'Hi').join('<br>');

it.each([
  ['six lines', lines(6), undefined],
  ['seven lines', lines(7), `${lines(5)}...`],
  ['150 characters', 'a'.repeat(150), undefined],
  ['151 characters', 'a'.repeat(151), `${'a'.repeat(150)}...`],
])('previews %s', (_, body, preview) => {
  expect(previewOf(body)).toBe(preview);
});

it('turns a template into the plain text of a message', () => {
  const markup = 'Hi <b>Dana</b><br>Q&amp;A at 3 < 4<BR />สวัสดี<script>alert(1)</script>';
  expect(messageText(markup)).toBe('Hi Dana\nQ&A at 3 < 4\nสวัสดี');
});

it.each([
  ['ดู<a href="https://x.test/?a=1&amp;b=2">ราคา</a>ได้', 'ดูราคา https://x.test/?a=1&b=2 ได้'],
  ['<a href="https://x.test/">x.test</a>', 'x.test'],
  ['<a href="https://x.test/map">See https://x.test/map</a>', 'See https://x.test/map'],
])('keeps the address of the link %s', (markup, text) => {
  expect(messageText(markup)).toBe(text);
});
