import { textWidth, western, wrap } from './pdf-text';
import type { Ink } from './signature';

/** A line of text, a signature, or the cells of a table row: the first is on the left, the others end in columns. */
export type PdfLine = string | Ink | readonly string[];

const [LEFT, RIGHT, TOP, STEP, SIZE] = [60, 535, 752, 20, 12];
const COLUMN = 110;
const LINES_A_PAGE = 33;
const SIGNATURE_LINES = 4;

/** A PDF on A4 with the title on every page. What doesn't fit on a page goes on the next. */
export function pdf(title: string, pages: readonly (readonly PdfLine[])[]): Buffer {
  const heading = wrap(western(title), 20, RIGHT - LEFT);
  const room = LINES_A_PAGE - heading.length;
  const sheets = pages.flatMap((lines) => {
    const rows = lines.flatMap(toRows);
    const count = Math.max(1, Math.ceil(rows.length / room));
    return Array.from({ length: count }, (_, i) => rows.slice(i * room, (i + 1) * room));
  });
  return assemble(
    western(title),
    sheets.map((rows) => pageContent(heading, rows)),
  );
}

type Row = readonly (string | Ink)[];

function toRows(line: PdfLine): Row[] {
  if (typeof line === 'string')
    return wrap(western(line), SIZE, RIGHT - LEFT).map((text) => [text]);
  if ('bits' in line) return [...Array<Row>(SIGNATURE_LINES - 1).fill([]), [line]];
  return [line.map(western)];
}

/** Draws a signature upwards from its line. */
function stamp({ width, height, bits }: Ink, y: number): string {
  const scale = Math.min((SIGNATURE_LINES * STEP) / height, (RIGHT - LEFT) / width);
  const place = `${(width * scale).toFixed(1)} 0 0 ${(height * scale).toFixed(1)} ${LEFT} ${y} cm`;
  return `q ${place} BI /IM true /D [1 0] /W ${width} /H ${height} /F /AHx ID ${bits.toString('hex')}> EI Q`;
}

const literal = (text: string) =>
  `(${text.replace(/[\\()]/g, '\\$&').replace(/\p{Cc}/gu, keepHigh)})`;

/** Typographic characters have codes of control characters; real control characters aren't allowed in a line. */
const keepHigh = (c: string) => (c < '\x80' ? ' ' : c);

const print = (font: 'F1' | 'F2', size: number, x: number, y: number, text: string) =>
  `BT /${font} ${size} Tf ${x.toFixed(1)} ${y} Td ${literal(text)} Tj ET`;

function pageContent(heading: readonly string[], rows: readonly Row[]): string {
  const top = TOP - heading.length * 26 - 10;
  const titles = heading.map((text, i) => print('F2', 20, LEFT, TOP - i * 26, text));
  const cells = rows.flatMap((row, i) =>
    row.map((text, column) => {
      if (typeof text !== 'string') return stamp(text, top - i * STEP);
      const end = RIGHT - (row.length - 1 - column) * COLUMN;
      const x = column ? end - textWidth(text, SIZE) : LEFT;
      return print('F1', SIZE, x, top - i * STEP, text);
    }),
  );
  return [...titles, ...cells].join('\n');
}

/** Puts the objects of the file one after the other, and lists their positions at the end. */
function assemble(title: string, contents: readonly string[]): Buffer {
  const pageAt = (i: number) => 6 + i * 2;
  const kids = contents.map((_, i) => `${pageAt(i)} 0 R`).join(' ');
  const font = (name: string) =>
    `<</Type/Font/Subtype/Type1/BaseFont/${name}/Encoding/WinAnsiEncoding>>`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${contents.length}/Kids[${kids}]/MediaBox[0 0 595 842]/Resources<</Font<</F1 3 0 R/F2 4 0 R>>>>>>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    `<</Title ${literal(title)}>>`,
    ...contents.flatMap((content, i) => [
      `<</Type/Page/Parent 2 0 R/Contents ${pageAt(i) + 1} 0 R>>`,
      `<</Length ${content.length}>>stream\n${content}\nendstream`,
    ]),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, i) => {
    const place = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const end = `trailer<</Size ${objects.length + 1}/Root 1 0 R/Info 5 0 R>>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(
    `${file}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}${end}`,
    'latin1',
  );
}
