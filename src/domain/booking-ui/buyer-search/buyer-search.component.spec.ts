import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { NotificationService } from '#core/feedback/notification.service';
import { Modals } from '#core/modals/modals';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import { UnitService } from '#domain/units/unit.service';
import { NvBookingBuyerSearchComponent } from './buyer-search.component';

it.each([
  ['1', false],
  ['0', true],
])('a buyer whose interest check answers %s is taken: %s', async (Code, isTaken) => {
  const buyerItem = { Id: 7, Name: 'Dana' };
  const [close, showErrorWithTitle] = [vi.fn(), vi.fn()];
  const getBuyerSearchResult = () => Promise.resolve({ SearchResult: [buyerItem] });
  const validateBuyerForUnitInterest = () => Promise.resolve({ Code });
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingService, useValue: { getBuyerSearchResult } },
      { provide: UnitService, useValue: { validateBuyerForUnitInterest } },
      { provide: NotificationService, useValue: { showErrorWithTitle } },
      { provide: TranslationService, useValue: { translate: String } },
      { provide: Modals, useValue: { close } },
    ],
  });
  const fixture = TestBed.createComponent(NvBookingBuyerSearchComponent);
  fixture.componentRef.setInput('data', { PropertyId: 1, ValidateForUnitInterest: true });
  await fixture.whenStable();
  const modal = fixture.nativeElement as HTMLElement;

  const typing = new CustomEvent('ionInput', { detail: { value: 'dan' } });
  modal.querySelector('ion-searchbar')!.dispatchEvent(typing);
  await vi.waitFor(() => modal.querySelector<HTMLElement>('.nv-pick')!.click());

  await vi.waitFor(() => expect(isTaken ? close : showErrorWithTitle).toHaveBeenCalled());
  expect(close.mock.calls).toEqual(isTaken ? [[{ buyerItem }]] : []);
});
