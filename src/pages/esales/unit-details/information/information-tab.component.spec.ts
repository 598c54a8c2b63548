import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { UnitDetails } from '#domain/units/records/unit-record';
import { ShownUnit } from '../shown-unit';
import { UnitMenu } from '../unit-menu';
import { InformationTabComponent } from './information-tab.component';

it('keeps an open remark open while the unit is reloaded, until the remark changes', async () => {
  const held = (SecondsLeft: number, Remarks = 'Keys at the desk'): UnitDetails => ({
    Id: 'u1',
    Remarks,
    UnitHoldStatusDet: { SecondsLeft },
  });
  const unit = signal(held(900));
  const shown = {
    unit,
    facts: () => ({ priceFieldsForDisplay: [], detailFields: [] }),
    rules: () => ({ isAvailableUnit: false }),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ShownUnit, useValue: shown },
      { provide: UnitMenu, useValue: { isRemarkExpanded: signal(false) } },
    ],
  });
  const fixture = TestBed.createComponent(InformationTabComponent);
  const page = fixture.nativeElement as HTMLElement;
  const isOpen = async () => {
    await fixture.whenStable();
    return !!page.querySelector('.expander--expanded');
  };
  expect(await isOpen()).toBe(false);
  page.querySelector('h3')!.click();
  expect(await isOpen()).toBe(true);
  unit.set(held(880));
  expect(await isOpen()).toBe(true);
  unit.set(held(860, 'Keys at reception'));
  expect(await isOpen()).toBe(false);
});
