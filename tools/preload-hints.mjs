// @ts-check
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Lets the start page of a build fetch at once what the sign-in page needs. Else the browser learns of these files one
 * after the other, each a round trip later. Their names are known only after the build.
 * @param {string} folder
 */
export function addPreloadHints(folder) {
  const read = (/** @type {string} */ name) => readFileSync(join(folder, name), 'utf8');
  const chunks = readdirSync(folder).filter((name) => name.startsWith('chunk-'));
  const needed = new Set(chunks.filter((name) => /\[\[.app-login.\]\]/.test(read(name))));
  if (!needed.size) throw new Error('The build has no chunk with the sign-in page.');
  // A set visits what is added to it meanwhile.
  for (const name of needed)
    for (const [, imported = ''] of read(name).matchAll(/(?:from|import) ?"\.\/(chunk-[^"]+)"/g))
      needed.add(imported);
  const pictures = readdirSync(join(folder, 'resources')).filter((name) =>
    name.startsWith('skyline-'),
  );
  // First of all: a browser has only six connections to a server without HTTP/2.
  const main = readdirSync(folder).filter((name) => name.startsWith('main-'));
  const hints = [
    ...[...main, ...needed].map((name) => `<link rel="modulepreload" href="${name}">`),
    ...pictures.map(
      (name) => `<link rel="preload" as="image" href="resources/${name}" fetchpriority="low">`,
    ),
  ];
  const page = read('index.html').replace('</head>', `${hints.join('')}</head>`);
  writeFileSync(join(folder, 'index.html'), page);
}
