import { inject, Injectable } from '@angular/core';
import { UnitBooking } from '#domain/booking-ui/unit-booking/unit-booking';
import type { UnitPriorityEntry } from '#domain/units/records/interest-records';
import { UnitHold } from './hold/unit-hold';
import { ShownUnit } from './shown-unit';

/** Leads from the page's unit to its booking. */
@Injectable()
export class BookingEntry {
  private readonly shown = inject(ShownUnit);
  private readonly holds = inject(UnitHold);
  private readonly booking = new UnitBooking(() => this.holds.releaseUnit());

  /** Opens the unit's booking, or the form of a new one. A priority passes its ballot on. */
  open(priority?: UnitPriorityEntry): void {
    const ballot = priority && { BallotId: priority.BallotId, BallotNumber: priority.BallotNumber };
    void this.booking.open(this.shown.unit().Id, ballot);
  }
}
