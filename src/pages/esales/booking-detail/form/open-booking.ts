import { afterNextRender, computed, inject, Injectable, Injector, signal } from '@angular/core';
import { fieldValue } from '#core/functions/lists';
import { sameData } from '#core/functions/same-data';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { BookingDocuments } from '#domain/booking-ui/documents/booking-documents';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import type { BookingForm } from './booking-form';
import { type EnteredValues, mergedValues, snapshotOf } from './request-record';

/** The page's open booking: the service's reply about it, and the form. */
@Injectable()
export class OpenBooking {
  private readonly injector = inject(Injector);
  /** The values of an edited booking as the form showed them at first. */
  private shown?: EnteredValues;

  /** Fixed when the page starts. */
  screenMode: 'create' | 'edit' = 'create';
  /** Called with each document that has changed; set where a page below shows them, too. */
  onDocumentChange?: (slot: DocumentSlot) => void;
  /** The look-up that opened the page, or the one after the last save. */
  readonly details = signal<BookingDetailObject | undefined>(undefined);
  /** Set once it is loaded. */
  readonly form = signal<BookingForm | undefined>(undefined);
  readonly unitId = computed<Id>(() => this.details()?.UnitDetail?.Id ?? '');
  readonly unitName = computed(() => this.unitField('Name'));
  readonly unitStatusId = computed(() => this.unitField('StatusId'));
  readonly projectId = computed<Id>(() => this.form()?.source.project.Id ?? '');
  readonly documents = new BookingDocuments(() => ({
    screenMode: this.screenMode,
    projectId: this.projectId(),
    bookingId: this.form()?.bookingData()?.Id,
    referenceId: this.form()?.referenceId,
    unitName: this.unitName(),
    onChange: this.onDocumentChange,
  }));

  /** Fills the form from a stored booking, which then counts as unchanged. The document slots stay. */
  fill(form: BookingForm, details: BookingDetailObject): void {
    this.details.set(details);
    this.form.set(form);
    this.shown = undefined;
    form.setupEditForm(details);
    // Only now: fields take their default values when they are drawn.
    afterNextRender(() => (this.shown = snapshotOf(form)), { injector: this.injector });
  }

  /** Whether an edited booking differs from the stored one. */
  hasChanges(): boolean {
    const form = this.form();
    return !!form && !!this.shown && !sameData(snapshotOf(form), this.shown);
  }

  /** What the user has entered, with what others have saved since the form was filled. */
  valuesWith(form: BookingForm, now: BookingDetailObject): EnteredValues | undefined {
    const before = this.details();
    return before && this.shown && mergedValues(form, this.shown, before, now);
  }

  private unitField(name: string): string {
    return (fieldValue(this.details()?.UnitDetail ?? {}, name) as string | null | undefined) ?? '';
  }
}
