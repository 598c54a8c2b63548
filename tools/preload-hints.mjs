// @ts-check
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Chunks } from './chunks.mjs';

/**
 * Lets the start page of a build fetch at once what the sign-in page needs. Otherwise the browser would find these
 * files one after the other, each a round trip later. Their names are known only after the build.
 * @param {string} folder
 */
export function addPreloadHints(folder) {
  const chunks = new Chunks(folder);
  // The main file first of all: a browser has only six connections to a server without HTTP/2.
  const scripts = new Set([chunks.main, ...chunks.withImports(chunks.page('app-login'))]);
  const hints = [...scripts].map((name) => `<link rel="modulepreload" href="${name}">`);
  const path = join(folder, 'index.html');
  const page = readFileSync(path, 'utf8').replace('</head>', `${hints.join('')}</head>`);
  writeFileSync(path, page);
}
