import { isGoodPassword } from './password-rules';

describe('isGoodPassword', () => {
  it.each([
    ['', false],
    ['abcdefgh', false],
    ['abcdefg1', true],
    ['abc1!', false],
    ['12345678', false],
    ['1234567-', false],
    ['1234567!', true],
    ['abc 1234', true],
    ['éééééé1é', false],
    ['ABCDEF_+', true],
  ])('%j: %s', (password, good) => {
    expect(isGoodPassword(password)).toBe(good);
  });
});
