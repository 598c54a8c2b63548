import { expect, it } from 'vitest';
import { completeTime, readTime } from './typed-time';

it.each([
  ['12:30 am', '0:30'],
  ['12:30 pm', '12:30'],
  ['9:05 pm', '21:05'],
  ['9:05pm', '21:05'],
  ['09:05  P', '21:05'],
  ['10:30', '10:30'],
  ['13:00', null],
  ['10:75', null],
  ['10:300', null],
  ['9:3', null],
  ['1030', null],
])('reads %s as %s', (text, time) => {
  const read = readTime(text);
  expect(read && `${read.hours}:${String(read.minutes).padStart(2, '0')}`).toBe(time);
});

it('sets the colon by itself, once, and lets it be deleted', () => {
  expect(completeTime('10', '1')).toBe('10:');
  expect(completeTime('10::', '10:')).toBe('10:');
  expect(completeTime('10', '10:')).toBe('10');
});
