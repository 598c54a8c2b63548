import { Language } from '#core/constants/user-codes';

const languages: Partial<Record<string, Language>> = {
  en: Language.English,
  ch: Language.Chinese,
  th: Language.Thai,
  id: Language.Indonesian,
  vn: Language.Vietname,
};

/** A whole number with its English ending: "2nd", "11th". */
export function ordinal(n: number): string {
  const ending = Math.floor(n / 10) % 10 === 1 ? undefined : ['th', 'st', 'nd', 'rd'][n % 10];
  return `${n}${ending ?? 'th'}`;
}

/** The direction that a call is shown with. */
export function callDirection(direction: string): 'Outbound' | 'Inbound' {
  return direction === 'call-out' ? 'Outbound' : 'Inbound';
}

/** The language that a code in a start address means; English for codes that nobody knows. */
export function languageOfCode(code: string): Language {
  return languages[code] ?? Language.English;
}

/** The text's ASCII letters, digits and points. */
export function lettersAndDigits(text: string): string {
  return text.replace(/[^a-z0-9.]/gi, '');
}

/** What follows the last point of a file name; the whole name when it has none. */
export function fileExtension(fileName: string): string {
  return fileName.slice(fileName.lastIndexOf('.') + 1);
}

/** A file name behind the name of its unit. */
export function fileNameOfUnit(unitName: string | null | undefined, fileName: string): string {
  return unitName ? `${unitName}_${fileName}` : fileName;
}

/** Whether a text is one ASCII letter. */
export function isLetter(text: string): boolean {
  return /^[a-z]$/i.test(text);
}

/** A text cut to at most `limit` characters, of which the last three are then "...". */
export function truncate(text: string, limit: number): string {
  return text.length > limit ? `${text.slice(0, limit - 3)}...` : text;
}

/** A text in at most so many characters; a longer one begins shortly before the point where it differs from the other. */
export function truncateToDifference(text: string, other: string, limit: number): string {
  if (text.length <= limit) return text;
  let same = 0;
  while (same < text.length && text[same] === other[same]) same++;
  const start = Math.max(0, same - Math.floor(limit / 4));
  return truncate(start ? `...${text.slice(start)}` : text, limit);
}

/** A text whose addresses have lost their query values. */
export function withoutQueries(text: string): string {
  return text.replace(/\?[^\s?]*=[^\s]*/g, '');
}

/** A text with the first of each named placeholder filled: "Unit {name}" and `{ name }`. Values are taken as they are. */
export function fillText(
  text: string,
  values: Record<string, string | number | undefined>,
): string {
  const unfilled = new Set(Object.keys(values));
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    unfilled.delete(name) ? String(values[name] ?? '') : placeholder,
  );
}

/** A label with its count in parentheses; the label alone for 0. */
export function withCount(label: string, count: number | undefined, gap = ' '): string {
  return count && count > 0 ? `${label}${gap}(${count})` : label;
}
