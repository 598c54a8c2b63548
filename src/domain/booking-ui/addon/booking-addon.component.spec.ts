import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AddonPriceType, AddonType } from '#core/constants/price-codes';
import { Money } from '#domain/pricing/money';
import { AddonLines } from './addon-lines';
import { NvBookingAddonComponent } from './booking-addon.component';

it.each([
  ['a plain add-on', AddonType.Fixed, true],
  ['one whose options are gone', AddonType.Inventory, false],
])('lets the user type a price for %s: %s', (_, Type, takesPrice) => {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const PriceType = AddonPriceType.SpecifyPrice;
  const addons = new AddonLines(() => [{ Id: 'a', Name: 'Store', Type, PriceType }]);
  addons.add();
  addons.chooseAddon(addons.lines()[0]!, 'a');
  const fixture = TestBed.createComponent(NvBookingAddonComponent);
  fixture.componentRef.setInput('allAddonInForms', addons);
  fixture.componentRef.setInput('addonInputBindingValue', addons.lines()[0]);
  fixture.componentRef.setInput('money', new Money({ culture: 'en-SG', currency: 'SGD' }, '$'));
  fixture.componentRef.setInput('allowSpecifyPrice', true);
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  expect(!!host.querySelector('app-amount-field')).toBe(takesPrice);
});
