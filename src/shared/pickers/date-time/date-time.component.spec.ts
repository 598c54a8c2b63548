import { provideHttpClient } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { UNREADABLE_DATE } from '#core/functions/dates';
import { GlobalService } from '#core/state/global.service';
import { type DateChange, NvDatetimeComponent } from './date-time.component';

let fixture: ComponentFixture<NvDatetimeComponent>;
let changes: DateChange[];

const box = (): HTMLIonInputElement =>
  (fixture.nativeElement as HTMLElement).querySelector('ion-input')!;

async function show(inputs: Record<string, unknown>): Promise<void> {
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
}

async function type(text: string): Promise<void> {
  box().value = text;
  box().dispatchEvent(new CustomEvent('ionInput'));
  await fixture.whenStable();
}

async function leave(): Promise<void> {
  box().dispatchEvent(new CustomEvent('ionBlur'));
  await new Promise(requestAnimationFrame); // by then Ionic has set its classes
  await fixture.whenStable();
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  fixture = TestBed.createComponent(NvDatetimeComponent);
  changes = [];
  fixture.componentInstance.dateChanged.subscribe((change) => changes.push(change));
});

describe('a date', () => {
  it.each([
    ['1/1/1900', '01/01/1900', new Date(1900, 0, 1)],
    ['31/12/2100', '31/12/2100', new Date(2100, 11, 31)],
  ])('typed as %s is shown as "%s"', async (typed, shown, date) => {
    await show({ nvDate: '' });
    await type(typed);
    await leave();
    expect(box().value).toBe(shown);
    expect(changes).toEqual([{ date, dateString: shown, valid: true }]);
  });

  it.each(['31/12/1899', '01/01/2101', '31/02/1990', '05/03/90'])(
    'typed as %s stays, marked, until it is mended',
    async (typed) => {
      // As screens do that keep only a date.
      fixture.componentInstance.dateChanged.subscribe(({ date }) =>
        fixture.componentRef.setInput('nvDate', date ?? null),
      );
      await show({ nvDate: new Date(2021, 2, 5) });
      await type(typed);
      await leave();
      expect(changes).toEqual([{ date: UNREADABLE_DATE, valid: false }]);
      expect([box().value, box().classList.contains('ion-invalid')]).toEqual([typed, true]);
      await type('');
      await leave();
      expect(changes.at(-1)).toEqual({ dateString: '', valid: true });
      expect([box().value, box().classList.contains('ion-invalid')]).toEqual(['', false]);
    },
  );

  it('that is required is refused when it is missing', async () => {
    await show({ nvDate: new Date(2021, 2, 5), required: 'true' });
    await type('');
    await leave();
    expect(changes.at(-1)).toEqual({ valid: false });
    expect(box().classList).toContain('ion-invalid');
    await type('06/03/2021');
    await leave();
    expect(box().classList).not.toContain('ion-invalid');
  });

  it('that can not be read goes when the screen empties the field', async () => {
    await show({ nvDate: UNREADABLE_DATE });
    await type('soon');
    await show({ nvDate: '' });
    expect([box().value, box().classList.contains('ion-invalid')]).toEqual(['', false]);
  });

  it('follows its form, and shows nothing when the form has no value', async () => {
    await show({});
    expect(box().value).not.toBe('');
    fixture.componentInstance.writeValue('2021-03-05');
    await fixture.whenStable();
    expect(box().value).toBe('05/03/2021');
    fixture.componentInstance.writeValue('');
    await fixture.whenStable();
    expect(box().value).toBe('');
  });

  it('is taken back when the screen gives its date again', async () => {
    await show({ nvDate: new Date(2021, 2, 5) });
    await type('06');
    await show({ nvDate: new Date(2021, 2, 5) });
    expect(box().value).toBe('05/03/2021');
  });

  it('stays as it is when it is only passed through, whatever its pattern hides', async () => {
    TestBed.inject(GlobalService).orgSettings = { DateTimeFormat: 'dd/MM/yy' };
    const born = new Date(1958, 2, 5);
    await show({ nvDate: born });
    await leave();
    expect(changes).toEqual([]);
    await type('soon');
    await leave();
    await type('05/03/58');
    await leave();
    expect(changes.at(-1)).toEqual({ date: born, dateString: '05/03/58', valid: true });
  });
});

it('reads a time on the day that it has, and leaves on show what it can not read', async () => {
  await show({ type: 'time', nvDate: new Date(2021, 2, 5, 8, 0, 30) });
  expect(box().value).toBe('08:00 AM');
  await type('9:05pm');
  await leave();
  expect(changes).toEqual([
    { date: new Date(2021, 2, 5, 21, 5, 30), dateString: '09:05 PM', valid: true },
  ]);
  await type('13:00');
  await leave();
  expect(box().value).toBe('13:00');
  expect(changes.at(-1)).toEqual({ valid: false });
});
