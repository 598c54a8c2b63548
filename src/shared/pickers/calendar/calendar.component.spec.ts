import { TestBed } from '@angular/core/testing';
import { Modals } from '#core/modals/modals';
import { NvCalendarComponent } from './calendar.component';

it.each([
  ['a day', [' 5 March 2026', 'March 2026'], new Date(2020, 2, 5)],
  ['a day, and another month', [' 5 March 2026', 'Next month', 'April 2026'], new Date(2020, 3, 5)],
  ['a day of the next month', [' 2 April 2026', 'March 2026'], new Date(2020, 3, 2)],
  ['another month', ['Next month', 'April 2026'], new Date(2020, 3, 29, 18)],
])('keeps %s when the year is corrected after it', async (_, taps, selectedDate) => {
  const close = vi.fn(() => Promise.resolve(true));
  TestBed.configureTestingModule({ providers: [{ provide: Modals, useValue: { close } }] });
  const fixture = TestBed.createComponent(NvCalendarComponent);
  fixture.componentRef.setInput('date', new Date(2026, 2, 29, 18));
  await fixture.whenStable();
  for (const name of [...taps, '2020', 'Ok']) {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find((b) => (b.ariaLabel ?? b.textContent).trim().endsWith(name))!.click();
    await fixture.whenStable();
  }
  expect(close.mock.calls).toEqual([[{ selectedDate }]]);
});
