import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Languages that the dictionary comes in. */
export const LANGUAGES = [
  { Id: 0, Name: 'English', InLatin: 'English' },
  { Id: 2, Name: 'ไทย', InLatin: 'Thai' },
  { Id: 5, Name: 'Tiếng Việt' },
];
const CODES: Record<string, number> = { en: 0, th: 2, vn: 5 };
const PREFIX: Record<number, string> = { 2: '[th] ', 5: '[vi] ' };

const rows = readFileSync(join(__dirname, '../data/dictionary.tsv'), 'utf8')
  .split(/\r?\n/)
  .filter((line) => line.includes('\t'))
  .map((line) => {
    const at = line.indexOf('\t');
    return [line.slice(0, at), line.slice(at + 1)] as const;
  });
const made = new Map<number, Record<string, string>>();

/** The number of a language that the app names by its number or its code; English without either. */
export function languageNumber(named: unknown): number {
  return CODES[String(named)] ?? (Number(named) || 0);
}

/** Every translation key with its text. Blanks at the ends of a text are meant. */
export function dictionary(language: number): Record<string, string> {
  const prefix = PREFIX[language] ?? '';
  const known = made.get(language);
  const texts = known ?? Object.fromEntries(rows.map(([key, text]) => [key, prefix + text]));
  made.set(language, texts);
  return texts;
}
