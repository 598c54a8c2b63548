// @ts-check
// `npm run bench`: a table of what the app costs, one file of rows/ after the other. `npm run bench -- lead` runs
// the files whose name holds that word.
import { readdirSync } from 'node:fs';
import { buildApp } from '../app-build.mjs';
import { Stage } from './stage.mjs';

/**
 * One line of the table. Without a limit it is only shown. Leave room in the limits of ratios: on some processors they
 * are a third higher.
 * @typedef {{ what: string, value: number, unit: string, limit?: number, note?: string }} Row
 */

const files = readdirSync(new URL('rows', import.meta.url)).filter(
  (name) => name.endsWith('.mjs') && name.includes(process.argv[2] ?? ''),
);
if (!files.length) throw new Error(`No file of rows/ has "${process.argv[2]}" in its name.`);
if (!process.env['DIST']) await buildApp();
const stage = await Stage.start();
try {
  for (const file of files) {
    /** @type {{ default: (stage: Stage) => Promise<Row[]> }} */
    const { default: measure } = await import(`./rows/${file}`);
    for (const row of await measure(stage)) print(row);
    await stage.reset();
  }
} finally {
  await stage.stop();
}

/** @param {Row} row */
function print({ what, value, unit, limit, note }) {
  const isOver = limit !== undefined && !(value <= limit);
  if (isOver) process.exitCode = 1;
  const figure = `${Number(value.toPrecision(3))} ${unit}`;
  const verdict = limit === undefined ? '' : `${isOver ? 'OVER' : 'limit'} ${limit}`;
  console.log(`${what.padEnd(62)} ${figure.padStart(10)}  ${verdict.padEnd(10)} ${note ?? ''}`);
}
