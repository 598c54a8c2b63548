import { TestBed } from '@angular/core/testing';
import { type ModalResult, Modals } from '#core/modals/modals';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import type { CalendarResult } from '#shared/pickers/calendar/calendar.component';
import { NvCalendarButtonComponent } from './calendar-button.component';

afterEach(() => vi.useRealTimers());

it('steps back to today but no further, and takes a calendar’s day at the present time', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 31, 9, 30) });
  const modals = {
    open: (_: unknown, __: unknown, close: (result: ModalResult<CalendarResult>) => void) =>
      close({ data: { selectedDate: new Date(2027, 1, 10) } }),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Modals, useValue: modals },
      { provide: OrganisationTexts, useValue: { dayWithName: String } },
    ],
  });
  const fixture = TestBed.createComponent(NvCalendarButtonComponent);
  const told: Date[] = [];
  fixture.componentInstance.dateChanged.subscribe((date) => told.push(date));
  await fixture.whenStable();

  const [back, calendar, on] = Array.from(
    (fixture.nativeElement as HTMLElement).querySelectorAll('button'),
  );
  for (const button of [back, on, back, back, calendar, back]) button?.click();

  const at = (month: number, day: number) => new Date(2027, month, day, 9, 30);
  expect(told).toEqual([at(1, 1), at(0, 31), at(1, 10), at(1, 9)]);
});
