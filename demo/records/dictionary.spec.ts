import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { dictionary } from './dictionary';

const source = join(__dirname, '../../src');

it('has a text for every translation key that the app uses', () => {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(
    (name) => /\.(ts|html)$/.test(name) && !name.endsWith('.spec.ts'),
  );
  const keys = files.flatMap(
    (name) =>
      readFileSync(join(source, name), 'utf8').match(
        /(?<=')(lbl|txt|mesg|msg|btn)_[^'\n]+(?=')/g,
      ) ?? [],
  );
  expect(keys.length).toBeGreaterThan(0);
  expect([...new Set(keys)].filter((key) => !(key in dictionary(0)))).toEqual([]);
});
