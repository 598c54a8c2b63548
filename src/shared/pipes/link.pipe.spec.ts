import { LinkPipe } from './link.pipe';

describe('LinkPipe', () => {
  it('lets links open in a new window and keeps everything else', () => {
    const markup = '<p>5 &lt; 6 <b>and</b> <a href="https://example.org">more</a></p>';
    expect(new LinkPipe().transform(markup)).toBe(
      '<p>5 &lt; 6 <b>and</b> <a href="https://example.org" target="_blank" rel="noopener noreferrer">more</a></p>',
    );
  });

  it.each(['12 Lantern Quay', 'Tom & Co', '<a href="tel:+65">+65</a>', '', undefined])(
    'leaves "%s" alone',
    (text) => {
      expect(new LinkPipe().transform(text)).toBe(text ?? '');
    },
  );
});
