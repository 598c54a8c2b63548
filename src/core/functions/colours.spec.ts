import { initialsColourOn, textColourOn } from './colours';

it.each([
  ['#ffffff', '#2c2c2c'],
  ['000000', '#ffffff'],
  ['#b61d22', '#ffffff'],
  ['#fcb40a', '#2c2c2c'],
  ['', '#2c2c2c'],
])('finds a text colour for "%s"', (ground, text) => expect(textColourOn(ground)).toBe(text));

it.each([
  ['#0fb9bf', '#2c2c2c'],
  ['#ff661f', '#2c2c2c'],
  ['#7474c1', '#ffffff'],
])('finds a colour for initials on "%s"', (ground, text) =>
  expect(initialsColourOn(ground)).toBe(text),
);
