// @ts-check
import { cpSync, existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { fingerprint } from './fingerprint.mjs';
import { joinChunks } from './join-chunks.mjs';
import { runNode } from './node-process.mjs';
import { addPreloadHints } from './preload-hints.mjs';

/** The source files of a build. */
const sources = [
  'src',
  '.browserslistrc',
  'angular.json',
  'tsconfig.json',
  'tsconfig.app.json',
  'package-lock.json',
  'tools/chunks.mjs',
  'tools/join-chunks.mjs',
  'tools/preload-hints.mjs',
];

/** Makes the files that a build takes from packages: the icon font, and the worker that reads PDFs. */
export async function generateFiles() {
  if (await runNode('tools/icons/make-icon-font.mjs')) process.exit(1);
  // Many web servers don't know .mjs as a script, and browsers refuse it then.
  const worker = 'node_modules/pdfjs-dist/legacy/build/pdf.worker.min.mjs';
  const copy = 'src/assets/generated/pdf.worker.js';
  // A new copy would make `npm run dev` reload the open page, and lose what is typed there.
  if (!existsSync(copy) || !readFileSync(copy).equals(readFileSync(worker))) cpSync(worker, copy);
}

/**
 * Builds the app into dist/norvale/browser, or with the pages that only browser tests open into dist/e2e/browser,
 * unless the existing build was made from the same files.
 * @param {{ forTests?: boolean }} options
 */
export async function buildApp({ forTests = false } = {}) {
  await generateFiles();
  const folder = `dist/${forTests ? 'e2e' : 'norvale'}`;
  const stamp = `${folder}/built-from`;
  const before = sourcesNow();
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === before) return;
  rmSync(stamp, { force: true });
  console.log('Building the app …');
  const command = ['build', '--configuration', forTests ? 'production,e2e' : 'production'];
  const failed = await runNode('node_modules/@angular/cli/bin/ng.js', command, {
    NG_BUILD_OPTIMIZE_CHUNKS: '1',
  });
  if (failed) process.exit(1);
  await joinChunks(`${folder}/browser`);
  addPreloadHints(`${folder}/browser`);
  // A file saved during the build may or may not be in it: leave no stamp, so that the next run builds again.
  if (sourcesNow() === before) writeFileSync(stamp, before);
}

function sourcesNow() {
  return fingerprint(sources, (path) => !path.endsWith('.spec.ts'));
}
