import { provideHttpClient } from '@angular/common/http';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { CustomFieldType as Kind } from '#core/constants/form-codes';
import { CallingCodes } from '#core/contacts/calling-codes';
import { UNREADABLE_DATE } from '#core/functions/dates';
import { requestValues } from '#core/functions/custom-form/payload';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { addressValues } from './address-values';
import { type FieldState, NvBookingInputComponent } from './booking-input.component';
import { faultKey, looksFailing } from './entries';
import { FieldRecord } from './field-record';

const choices = ['One', 'Two', 'Three'].map((Label, index) => ({ Value: index + 1, Label }));
const fieldOf = (Type: FieldSetting['Type'], more?: Partial<FieldSetting>): FieldSetting => ({
  FieldName: 'F',
  Label: 'Field',
  SelectionValues: choices,
  Type,
  ...more,
});

function show(field: FieldSetting, values?: FormValues, state?: FieldState) {
  return showIn(new FieldRecord(values), field, state);
}

function showIn(record: FieldRecord, field: FieldSetting, state?: FieldState) {
  const fixture = TestBed.createComponent(NvBookingInputComponent);
  fixture.componentRef.setInput('value', field);
  fixture.componentRef.setInput('inputBindingValue', record);
  fixture.componentRef.setInput('input', state);
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  const box = host.querySelector('ion-input')!;
  const tell = (event: string, value?: string) => {
    box.dispatchEvent(new CustomEvent(event, { detail: { value } }));
    fixture.detectChanges();
  };
  return { record, fixture, host, box, tell };
}

describe('a booking input', () => {
  beforeEach(() =>
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        { provide: CallingCodes, useValue: { codes: () => ['65'] } },
      ],
    }),
  );
  afterEach(() => vi.useRealTimers());

  it.each<[FieldSetting['Type'], Partial<FieldSetting>, unknown, unknown]>([
    [Kind.Text, { DefaultValue: 'a' }, null, 'a'],
    [Kind.Text, { DefaultValue: 'a' }, 'b', 'b'],
    [Kind.Selection_Single, { DefaultValue: '2' }, {}, choices[1]],
    [Kind.Selection_Single, { DefaultValue: 9 }, null, {}],
    [Kind.Selection_Single, { Required: 1, SelectionValues: [choices[0]!] }, null, choices[0]],
    [Kind.Selection_Multiple, { DefaultValue: '3,1,99' }, null, [choices[0], choices[2]]],
    [Kind.Phonefield, { DefaultValue: '0912345' }, null, { value: '65', number: '912345' }],
    [Kind.Yes_No, { DefaultValue: 1 }, null, false],
    [Kind.Date, { DefaultValue: '2026-1-1' }, null, ''],
    [Kind.SelectOnlyField, {}, null, ''],
  ])('of kind %s with %j turns %j into %j, which is no edit', (kind, more, stored, start) => {
    const { record } = show(fieldOf(kind, more), { F: stored });
    expect(record.get('F')).toEqual(start);
    expect(record.edited()).toBe(false);
  });

  it.each([
    [Kind.Text, null, undefined],
    [Kind.Phonefield, '91234567 / 92345678', '91234567 / 92345678'],
    [Kind.Date, '1988-05-06', '1988-5-6'],
  ])('of kind %s in a stored record keeps %j when it is only passed through', (kind, F, sent) => {
    const field = fieldOf(kind, { DefaultValue: '0912345' });
    const record = new FieldRecord();
    record.fill([field], { Id: '1', F }, ['65']);
    showIn(record, field).tell('ionBlur');
    expect(requestValues([field], record.values())['F']).toBe(sent);
  });

  it("prefers the form's start value to the default", () => {
    const { record } = show(fieldOf(Kind.Text, { DefaultValue: 'a' }), {}, { data: { F: 'b' } });
    expect(record.get('F')).toBe('b');
  });

  it.each([
    [Kind.Phonefield, { value: '60', number: '123456' }],
    [Kind.Phonefield, {}],
    [Kind.Date, '2026-03-05T00:00:00.000Z'],
    [Kind.Date, ''],
  ])('of kind %s keeps %j when it is only passed through', (kind, stored) => {
    const { record, tell } = show(fieldOf(kind), { F: stored });
    tell('ionBlur');
    expect(record.get('F')).toEqual(stored);
    expect(record.edited()).toBe(false);
  });

  it.each([
    ['0', false],
    ['1', true],
    ['True', true],
    [true, true],
  ])('shows a stored %j as a switch that is on: %s', (stored, isOn) => {
    const { host } = show(fieldOf(Kind.Yes_No), { F: stored });
    expect(host.querySelector('ion-toggle')!.checked).toBe(isOn);
  });

  it('takes an amount with a mark for thousands, and no letters', () => {
    const { record, box, tell } = show(fieldOf(Kind.Number, { FieldName: 'Amount' }));
    tell('ionInput', '1,500x');
    expect([record.get('Amount'), box.value]).toEqual([1500, '1,500']);
    // To delete a 0 from "1,500" would leave 1.5.
    tell('ionBlur');
    expect([record.get('Amount'), box.value]).toEqual([1500, '1500']);
  });

  it('clears an amount of 0, but not one that was typed on', () => {
    vi.useFakeTimers();
    const { record, box, tell } = show(fieldOf(Kind.Number, { FieldName: 'Amount' }));
    for (const text of ['0', '0.5', '0.505', '0.50']) tell('ionInput', text);
    vi.advanceTimersByTime(200);
    expect([record.get('Amount'), box.value]).toEqual([0.5, '0.50']);
    tell('ionInput', '0');
    vi.advanceTimersByTime(200);
    expect(record.get('Amount')).toBe('');
  });

  it('looks failing from a failed check until it is filled', () => {
    const field = fieldOf(Kind.Text, { Required: true });
    const { record, fixture, host, box, tell } = show(field);
    expect(host.classList).not.toContain('failing');
    expect(record.check([field], 'Missing', String)).toEqual({ valid: false, message: 'Missing' });
    fixture.detectChanges();
    expect(host.classList).toContain('failing');
    expect(box.errorText).toBe('txt_EnterRequiredDetails');
    tell('ionInput', 'a');
    expect(host.classList).not.toContain('failing');
  });
});

it.each<[FieldSetting['Type'], unknown, string]>([
  [Kind.Text, '', 'txt_EnterRequiredDetails'],
  [Kind.Email, '', 'txt_EnterRequiredDetails'],
  [Kind.Email, 'a@', 'txt_ErrValidEmail'],
  [Kind.Phonefield, { value: '65', number: '' }, 'txt_EnterRequiredDetails'],
  [Kind.Phonefield, { value: '65', number: '12' }, 'txt_ErrValidPhone'],
])('a failing field of kind %s with %j says %s', (kind, bad, key) => {
  expect(faultKey(fieldOf(kind), bad)).toBe(key);
});

it.each<[FieldSetting['Type'], unknown, unknown]>([
  [Kind.Email, 'a@', 'a@b.test'],
  [Kind.Phonefield, { value: '65', number: '12' }, { value: '65', number: '91234567' }],
  [Kind.Number, '0', 0.5],
  [Kind.Yes_No, false, true],
  [Kind.Date, null, new Date()],
  [Kind.Date, UNREADABLE_DATE, new Date()],
  [Kind.Selection_Multiple, {}, [choices[0]]],
])('a marked field of kind %s fails with %j', (kind, bad, good) => {
  expect([bad, good].map((entry) => looksFailing(fieldOf(kind), entry))).toEqual([true, false]);
});

it('a keystroke updates no reader of another field', () => {
  const record = new FieldRecord({ A: 'a' });
  const read = vi.fn(() => record.get('A'));
  const reader = computed(read);
  reader();
  record.enter('B', 'b');
  reader();
  expect(read).toHaveBeenCalledOnce();
});

it('a place fills only the address fields that a list has and that it has a value for', () => {
  const parts = { route: 'Main Road', locality: 'Ipoh', country: 'Two' };
  const address_components = Object.entries(parts).map(([type, name]) => ({
    types: [type],
    long_name: name,
    short_name: name,
  }));
  const fields = ['Address1', 'PostalCode', 'Country'].map((FieldName) =>
    fieldOf(Kind.Text, { FieldName }),
  );
  expect(addressValues({ address_components }, fields)).toEqual({
    Address1: 'Main Road',
    Country: choices[1],
  });
});
