import { expect, it } from 'vitest';
import { typedPhone } from './typed-phone';

it.each([
  ['9123 4567', { value: '65', number: '91234567' }],
  ['+60 12-345 6789', { value: '60', number: '123456789' }],
  ['+6591234567', { value: '65', number: '91234567' }],
  ['none', { value: '65', number: 'none' }],
  ['', { value: '65', number: '' }],
])('takes "%s" as it was meant', (number, phone) => {
  expect(typedPhone({ value: '65', number }, ['65'])).toEqual(phone);
});
