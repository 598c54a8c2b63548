// @ts-check
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, isAbsolute, join } from 'node:path';
import { Chunks } from './chunks.mjs';

/** The pages that a start may end on. */
const firstPages = [
  'app-login',
  'app-notifications',
  'app-home',
  'app-lead-management',
  'app-project-list',
];

/**
 * Angular puts whatever two pages share into a file of its own, and a start would have to read a hundred of them. This
 * joins the files that the same first pages need, so that each starts with a few, and with nothing that it can spare.
 * @param {string} folder with the build
 */
export async function joinChunks(folder) {
  const chunks = new Chunks(folder);
  const main = chunks.withImports(chunks.main);
  // Every start also loads this service, to find the user's role.
  const first = [
    ...firstPages.map((selector) => chunks.page(selector)),
    chunks.lazy('FilterService'),
  ];
  const needs = first.map((name) => chunks.withImports(name));
  const opened = new Set(
    [...chunks.code.values()].flatMap((code) =>
      [...code.matchAll(/import\(.\.\/([^)]+).\)/g)].map(([, name]) => name),
    ),
  );

  /** @param {string} path */
  const groupOf = (path) => {
    const name = basename(path);
    if (main.has(name) || opened.has(name)) return null;
    const pages = needs.flatMap((needed, index) => (needed.has(name) ? index : []));
    return pages.length ? `shared-${pages.join('')}` : null;
  };
  // Not at the top: npm start reads this file before it has installed the packages.
  const { rolldown } = await import('rolldown');
  const bundle = await rolldown({
    input: { main: join(folder, chunks.main) },
    external: (name) => !name.startsWith('.') && !isAbsolute(name),
    preserveEntrySignatures: 'allow-extension',
  });
  const { output } = await bundle.generate({
    entryFileNames: '[name]-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    minify: { mangle: false, compress: false },
    codeSplitting: { includeDependenciesRecursively: false, groups: [{ name: groupOf }] },
  });
  await bundle.close();
  for (const name of chunks.code.keys()) rmSync(join(folder, name));
  for (const file of output)
    writeFileSync(join(folder, file.fileName), file.type === 'chunk' ? file.code : file.source);

  // Browsers keep a file as long as it has the same name, so what was changed here needs a new one.
  const startPage = join(folder, 'index.html');
  const page = readFileSync(startPage, 'utf8');
  writeFileSync(startPage, page.replaceAll(chunks.main, new Chunks(folder).main));
}
