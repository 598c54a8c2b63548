import { isEmail, isPhone, isWebAddress } from './validation';

describe('validation', () => {
  it.each([
    ['dana.tan@marlow-quay.com.sg', true],
    ['"dana tan"@marlow.sg', true],
    ['dana@[10.0.0.1]', true],
    ['dana..tan@marlow.sg', false],
    ['dana@marlow', false],
    ['dana@marlow.s', false],
    ['dana tan@marlow.sg', false],
    ['dana@marlow.sg, tan@marlow.sg', false],
    ['', false],
  ])('checks the e-mail address %s', (text, valid) => expect(isEmail(text)).toBe(valid));

  it.each([
    ['+65 91234567', true],
    ['+6591234567', false],
    ['65 91234567', false],
    ['+65 912', false],
    ['+65  91234567', false],
    ['+12345678901 91234567', false],
    [undefined, false],
  ])('checks the phone number %s', (text, valid) => expect(isPhone(text)).toBe(valid));

  it.each([
    ['https://pay.test/1', true],
    ['javascript:alert(1)', false],
    [null, false],
  ])('checks the web address %s', (text, valid) => expect(isWebAddress(text)).toBe(valid));
});
