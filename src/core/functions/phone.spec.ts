import { readCountryCodes, readPhone } from './phone';

describe('phone numbers', () => {
  it.each([
    ['+65 91234567', '65', '91234567'],
    ['+65 9123 4567', '65', '91234567'],
    ['+6591234567', '65', '91234567'],
    ['+65-9123-4567', '65', '91234567'],
    ['+65-9123 4567', '65', '91234567'],
    ['44 7700900123', '44', '7700900123'],
    ['+ 65 9123 4567', '65', '91234567'],
    ['+1 (212) 555-0100', '1', '2125550100'],
    ['+85291234567', '852', '91234567'],
    ['+66 812345678', '66', '812345678'],
    ['91234567', '65', '91234567'],
    ['9123 4567', '65', '91234567'],
    ['66 812345678', '66', '812345678'],
    ['0091234567', '65', '91234567'],
    ['+65', '65', ''],
  ])('reads %s', (text, value, number) => {
    expect(readPhone(text, ['65', '66'])).toEqual({ value, number });
  });

  it('reads nothing from a text without digits', () => {
    expect(readPhone('none', ['65'])).toBeNull();
    expect(readPhone(undefined)).toBeNull();
  });

  it('takes broken calling codes as none', () => {
    expect(readCountryCodes('[{"value":65,"text":"Singapore"}]')[0]?.value).toBe('65');
    expect([null, '', '{', '{}'].map(readCountryCodes)).toEqual([[], [], [], []]);
  });
});
