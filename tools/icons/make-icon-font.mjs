// @ts-check
// Cuts the icon font out of Tabler's outline and filled fonts, down to the glyphs that the app names.
// Runs before each build, and ends at once while the names stay the same.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fingerprint } from '../fingerprint.mjs';

process.chdir(join(import.meta.dirname, '../..'));

const names = 'src/core/constants/icon-glyphs.ts';
const tabler = 'node_modules/@tabler/icons-webfont';
const target = 'src/styles/generated';
const stamp = `${target}/made-from`;
const unknownIcon = 'circle-dashed';

/** Tabler's "300" draws lines 1.5 wide. */
const fonts = { outline: 'tabler-icons-300', filled: 'tabler-icons-filled' };

const sources = fingerprint([names, 'tools/icons/make-icon-font.mjs', `${tabler}/package.json`]);
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== sources) {
  await makeFont();
  writeFileSync(stamp, sources);
}

async function makeFont() {
  const { ICON_FONT, ICON_GLYPHS, CANVAS_ICONS } = await readNames();
  const codes = { outline: codesOf(fonts.outline), filled: codesOf(fonts.filled) };

  /** @param {string} glyph */
  const codeOf = (glyph) => {
    const filled = glyph.endsWith('-filled');
    const code = codes[filled ? 'filled' : 'outline'].get(glyph.replace(/-filled$/, ''));
    if (!code) throw new Error(`Tabler has no glyph "${glyph}", which ${names} asks for.`);
    return code;
  };

  for (const [icon, character] of Object.entries(CANVAS_ICONS)) {
    const code = codeOf(ICON_GLYPHS[icon]);
    if (character.codePointAt(0)?.toString(16) !== code)
      throw new Error(`"${icon}" of CANVAS_ICONS in ${names} must be \\u{${code}}.`);
  }

  const glyphs = [unknownIcon, ...Object.values(ICON_GLYPHS)];
  const used = {
    outline: new Set(glyphs.filter((glyph) => !glyph.endsWith('-filled')).map(codeOf)),
    filled: new Set(glyphs.filter((glyph) => glyph.endsWith('-filled')).map(codeOf)),
  };
  mkdirSync(target, { recursive: true });
  await writeSubset('outline', used.outline);
  await writeSubset('filled', used.filled);

  const rules = [
    fontFace(ICON_FONT, 'outline', used.outline),
    fontFace(ICON_FONT, 'filled', used.filled),
    `[class^='owicon-']::before, [class*=' owicon-']::before { content: '\\${codeOf(unknownIcon)}'; }`,
    ...Object.entries(ICON_GLYPHS).map(
      ([icon, glyph]) => `.${icon}::before { content: '\\${codeOf(glyph)}'; }`,
    ),
  ];
  writeFileSync(`${target}/icon-font.css`, rules.join('\n') + '\n');
}

/** The constants of the app's own table, which has no imports. */
async function readNames() {
  const { default: typescript } = await import('typescript');
  const { outputText } = typescript.transpileModule(readFileSync(names, 'utf8'), {
    compilerOptions: {
      module: typescript.ModuleKind.ESNext,
      target: typescript.ScriptTarget.ES2022,
    },
  });
  return import(`data:text/javascript,${encodeURIComponent(outputText)}`);
}

/**
 * Code points by glyph name, from the style sheet beside the font.
 * @param {string} font
 */
function codesOf(font) {
  const css = readFileSync(`${tabler}/dist/${font}.css`, 'utf8');
  const entries = css.matchAll(/\.ti-([\w-]+):before\s*{\s*content:\s*"\\(\w+)"/g);
  return new Map([...entries].map(([, glyph, code]) => [glyph, code]));
}

/**
 * @param {keyof typeof fonts} kind
 * @param {Set<string>} used
 */
async function writeSubset(kind, used) {
  const { default: subsetFont } = await import('subset-font');
  const font = readFileSync(`${tabler}/dist/fonts/${fonts[kind]}.ttf`);
  const text = String.fromCodePoint(...[...used].map((code) => parseInt(code, 16)));
  const subset = await subsetFont(font, text, { targetFormat: 'woff2' });
  writeFileSync(`${target}/icons-${kind}.woff2`, subset);
}

/**
 * @param {string} family
 * @param {keyof typeof fonts} kind
 * @param {Set<string>} used
 */
function fontFace(family, kind, used) {
  // The font that has the blank sets where a line's baseline lies. Tabler's puts the glyphs in the middle of the line;
  // any other font, which differs from system to system, doesn't.
  const codes = kind === 'outline' ? ['20', ...used] : [...used];
  const range = codes.map((code) => `U+${code}`).join(', ');
  return `@font-face { font-family: ${family}; font-display: block; src: url('./icons-${kind}.woff2') format('woff2'); unicode-range: ${range}; }`;
}
