import { dialled, phoneText, readCountryCodes, readPhone } from './phone';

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
    ['+60 0123456789', '60', '0123456789'],
    ['+60 012-345 6789', '60', '0123456789'],
    ['0060 12-345 6789', '60', '123456789'],
    ['00 60 012-345 6789', '60', '0123456789'],
    ['006591234567', '65', '91234567'],
    ['+44 (0)20 7946 0958', '44', '02079460958'],
    ['+62 0812 3456 7890', '62', '081234567890'],
    ['+39 06 1234 5678', '39', '0612345678'],
    ['+229 01 95 00 00 00', '229', '0195000000'],
    ['+65 00000000', '65', '00000000'],
    ['+65', '65', ''],
  ])('reads %s', (text, value, number) => {
    expect(readPhone(text, ['65', '66'])).toEqual({ value, number });
  });

  it.each([
    ['012-345 6789', '60', '123456789'],
    ['06 1234 5678', '39', '0612345678'],
  ])('reads %s in an organisation of +%s', (text, value, number) => {
    expect(readPhone(text, [value])).toEqual({ value, number });
  });

  it.each([
    ['60', '0123456789', '123456789'],
    ['39', '0612345678', '0612345678'],
    ['65', '00000000', '00000000'],
  ])('stores +%s %s as it is, and dials %s', (value, number, dials) => {
    expect(phoneText({ value, number })).toBe(`+${value} ${number}`);
    expect(dialled({ value, number })).toEqual({ value, number: dials });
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
