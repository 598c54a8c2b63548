import {
  fileExtension,
  lettersAndDigits,
  ordinal,
  truncate,
  truncateToDifference,
  withoutQueries,
} from './texts';

describe('texts', () => {
  it('writes ordinals', () => {
    const numbers = [0, 1, 2, 3, 4, 11, 12, 13, 21, 102, 111];
    expect(numbers.map(ordinal).join(' ')).toBe(
      '0th 1st 2nd 3rd 4th 11th 12th 13th 21st 102nd 111th',
    );
  });

  it('reads file names', () => {
    expect(lettersAndDigits('Floor plan-2.pdf')).toBe('Floorplan2.pdf');
    expect(fileExtension('plan.v2.pdf')).toBe('pdf');
    expect(fileExtension('plan')).toBe('plan');
  });

  it('cuts only what is too long', () => {
    expect(truncate('a'.repeat(21), 21)).toBe('a'.repeat(21));
    expect(truncate('a'.repeat(22), 21)).toBe(`${'a'.repeat(18)}...`);
  });

  it('shows where long texts differ', () => {
    const same = 'a'.repeat(50);
    expect(truncateToDifference(`${same} mine`, `${same} theirs`, 20)).toBe('...aaaa mine');
    expect(truncateToDifference(same, `${same} theirs`, 20)).toBe('...aaaaa');
    expect(truncateToDifference(`mine ${same}`, 'theirs', 20)).toBe(`mine ${'a'.repeat(12)}...`);
    expect(truncateToDifference('It is mine', 'It is theirs', 20)).toBe('It is mine');
  });

  it('keeps tokens in addresses to itself', () => {
    const message = 'Http failure response for /doc.aspx?org=a&password=token: 500 Is it down?';
    expect(withoutQueries(message)).toBe('Http failure response for /doc.aspx 500 Is it down?');
  });
});
