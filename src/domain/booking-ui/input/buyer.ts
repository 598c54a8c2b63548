import { signal } from '@angular/core';
import { bindingOf, fillBindings } from '#core/functions/custom-form/bindings';
import { isSelection } from '#core/functions/custom-form/field-values';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import type { ProspectValue } from '#domain/bookings/booking-requests';
import { isOn } from '#domain/documents/slots';
import { FieldSection } from './field-section';

/** One buyer of a booking or unit interest: the fields, and the lead that they were filled from. */
export class Buyer extends FieldSection {
  /** The lead's id; none for a buyer who was only typed in. */
  id?: Id;
  private readonly repeated = signal(false);
  /** What the lead put into the fields, as JSON by field name, to tell it from what the user typed. */
  private readonly given = new Map<string, string>();

  /** The lead has bought before. */
  readonly isRepeated = this.repeated.asReadonly();

  /** Takes a stored buyer. */
  override fill(stored: BookingBuyer, callingCodes: readonly string[]): void {
    super.fill(stored, callingCodes);
    this.id = stored.Id ?? undefined;
    this.repeated.set(isOn(stored.RepeatBuyer));
    this.given.clear();
    for (const { record } of this.parts) this.remember(record.values());
  }

  /** Takes a lead in place of the earlier one. What the user typed stays, unless the lead has a value for it. */
  takeLead(id: Id, entries: readonly ProspectValue[], callingCodes: readonly string[]): void {
    this.dropEarlierLead();
    const lead: FormValues = Object.fromEntries(entries.map(({ Field, Value }) => [Field, Value]));
    this.id = id;
    this.repeated.set(isOn(lead['RepeatBuyer'] as BookingBuyer['RepeatBuyer']));
    this.patch((fields) => {
      const values: FormValues = {};
      fillBindings(fields, lead, values, callingCodes);
      // Unlike a stored buyer, a lead brings no choice that the form doesn't offer: it would be booked unseen. Only a
      // locked field keeps it, where the user couldn't choose another.
      const choices = fields.filter(
        (field) => isSelection(field) && !field.ReadOnly && field.FieldName in values,
      );
      for (const field of choices)
        values[field.FieldName] = bindingOf(field, lead[field.FieldName], callingCodes);
      this.remember(values);
      return values;
    });
  }

  private remember(values: FormValues): void {
    for (const [name, value] of Object.entries(values)) this.given.set(name, JSON.stringify(value));
  }

  /** Otherwise the new buyer would be booked with the earlier one's passport. */
  private dropEarlierLead(): void {
    for (const { fields, record } of this.parts) {
      const isUnchanged = ({ FieldName: name }: FieldSetting) =>
        this.given.has(name) && this.given.get(name) === JSON.stringify(record.get(name));
      record.empty(fields().filter(isUnchanged));
    }
    this.given.clear();
  }
}
