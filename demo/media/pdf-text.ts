/** Widths of Helvetica's characters from the space to the tilde, in thousandths of the font size. */
const WIDTHS = [
  ...[278, 278, 355, 556, 556, 889, 667, 191, 333, 333, 389, 584, 278, 333, 278, 278],
  ...[556, 556, 556, 556, 556, 556, 556, 556, 556, 556, 278, 278, 584, 584, 584, 556],
  ...[1015, 667, 667, 722, 722, 667, 611, 778, 722, 278, 500, 667, 556, 833, 722, 778],
  ...[667, 778, 722, 667, 611, 722, 667, 944, 667, 667, 611, 278, 278, 278, 469, 556],
  ...[333, 556, 556, 500, 556, 556, 278, 556, 556, 222, 222, 500, 222, 833, 556, 556],
  ...[556, 556, 333, 500, 278, 556, 500, 722, 500, 500, 500, 334, 260, 334, 584],
];

/** Typographic characters that the font has at places of its own. */
const PLACES: Record<string, number> = {
  ...{ '€': 0x80, '…': 0x85, '‘': 0x91, '’': 0x92, '“': 0x93, '”': 0x94 },
  ...{ '•': 0x95, '–': 0x96, '—': 0x97, '™': 0x99 },
};

function westernCharacter(c: string): string {
  const place = PLACES[c];
  if (place) return String.fromCharCode(place);
  if (c <= 'ÿ') return c;
  const plain = c.normalize('NFKD').charAt(0);
  return plain <= 'ÿ' ? plain : '?';
}

/** Text in the characters of the Western alphabet, the only ones that the built-in fonts have. */
export const western = (text: string): string =>
  [...text.normalize('NFC')].map(westernCharacter).join('');

/** How long a text is, in points. */
export const textWidth = (text: string, size: number): number =>
  [...text].reduce((sum, c) => sum + (WIDTHS[c.charCodeAt(0) - 32] ?? 556), 0) * (size / 1000);

/** Breaks a text into lines that are no longer than `width` points; a single longer word stays whole. */
export function wrap(text: string, size: number, width: number): string[] {
  return text.split('\n').flatMap((paragraph) => {
    const lines = [''];
    for (const word of paragraph.split(' ')) {
      const line = lines.at(-1) ?? '';
      const longer = line ? `${line} ${word}` : word;
      if (!line || textWidth(longer, size) <= width) lines[lines.length - 1] = longer;
      else lines.push(word);
    }
    return lines;
  });
}
