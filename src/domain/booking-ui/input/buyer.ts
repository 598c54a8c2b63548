import { signal } from '@angular/core';
import { CustomFieldType } from '#core/constants/form-codes';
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
  takeLead(lead: BookingBuyer, callingCodes: readonly string[]): void {
    this.dropEarlierLead();
    this.id = lead.Id ?? undefined;
    this.repeated.set(isOn(lead.RepeatBuyer));
    this.patch((fields) => {
      const values: FormValues = {};
      fillBindings(fields, lead, values, callingCodes);
      // Unlike a stored buyer, a lead brings only the choices and phones that the form shows: others would be saved
      // unseen. Only a locked field keeps them, where the user couldn't enter another.
      const shown = fields.filter(
        (field) =>
          (isSelection(field) || field.Type === CustomFieldType.Phonefield) &&
          !field.ReadOnly &&
          field.FieldName in values,
      );
      for (const field of shown)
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

/** A lead as a record, from the values that the service lists. */
export function leadRecord(Id: Id, entries: readonly ProspectValue[]): BookingBuyer {
  return { ...Object.fromEntries(entries.map(({ Field, Value }) => [Field, Value])), Id };
}
