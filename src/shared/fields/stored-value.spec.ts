import { describe, expect, it } from 'vitest';
import { CustomFieldType as Kind } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import { meaningOf, startValue } from './stored-value';

const option = (Value: number | string) => ({ Value, Label: `Choice ${Value}` });
const field = (Type: Kind, more: Partial<FieldSetting> = {}): FieldSetting => ({
  FieldName: 'field',
  Label: 'Field',
  Type,
  ...more,
});

describe('startValue', () => {
  it.each([
    ['the stored value', Kind.Text, 'Mei', 'Ann', 'Mei'],
    ['the default for an empty one', Kind.Text, '', 'Ann', 'Ann'],
    ['a stored 0', Kind.Number, 0, 5, 0],
    ['no default for a date', Kind.Date, undefined, '2021-3-5', undefined],
    ['nothing for the word that stands for no date', Kind.Date, 'Date', 'Date', ''],
  ])('is %s', (_, type, stored, DefaultValue, start) => {
    expect(startValue(field(type, { DefaultValue }), { field: stored })).toBe(start);
  });
});

describe('meaningOf', () => {
  const single = field(Kind.Selection_Single, { SelectionValues: [option(5), option('12')] });
  const several = field(Kind.Selection_Multiple, {
    SelectionValues: [option(3), option(4), option(5)],
  });

  it.each([
    ['a choice by its text', single, '5', option(5)],
    ['a choice by its number', single, 12, option('12')],
    ['a choice that is gone', single, '7', {}],
    ['a 0 that is no choice', single, 0, undefined],
    ['choices in their own order', several, '5, 9,3', [option(3), option(5)]],
    ['a phone', field(Kind.Phonefield), '+65 9123 4567', { value: '65', number: '91234567' }],
    ['a local phone', field(Kind.Phonefield), '0091234567', { value: '60', number: '91234567' }],
    ['a number', field(Kind.Number), 0, 0],
    ['no date', field(Kind.Date), undefined, ''],
    ['no text', field(Kind.Text), '', undefined],
  ])('reads %s', (_, setting, stored, meaning) => {
    expect(meaningOf(setting, stored, ['60', '65'])).toEqual(meaning);
  });

  it('makes the only choice that a required field has', () => {
    const only = { ...single, Required: 1, SelectionValues: [option(8)] };
    expect(meaningOf(only, undefined, [])).toEqual(option(8));
    expect(meaningOf({ ...single, Required: 1 }, undefined, [])).toBeUndefined();
  });
});
