import { expect, it } from 'vitest';
import { joined } from '.';
import { notices } from './notices';

it('refuses an endpoint that two subjects define', () => {
  expect(() => joined([notices, notices])).toThrow('is defined twice');
});
