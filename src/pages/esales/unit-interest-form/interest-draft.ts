import { signal } from '@angular/core';
import { CustomFieldType } from '#core/constants/form-codes';
import { fillBindings } from '#core/functions/custom-form/bindings';
import { hasAnyValue } from '#core/functions/custom-form/checks';
import { isFilled, isName, isSelection, tellsWho } from '#core/functions/custom-form/field-values';
import { sameId } from '#core/functions/ids';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { Buyer, leadRecord } from '#domain/booking-ui/input/buyer';
import { FieldRecord } from '#domain/booking-ui/input/field-record';
import { FieldSection } from '#domain/booking-ui/input/field-section';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import type { ProspectValue } from '#domain/bookings/booking-requests';
import type { InterestFields } from '#domain/interests/interest-fields';
import type { UnitInterestFormState } from '#domain/interests/interest-links';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { getFieldValueByName } from '#domain/units/unit-fields';
import {
  firstSlot,
  type SlotUnit,
  UnitSlots,
  USUAL_LIMIT,
} from '#domain/units/unit-slots/unit-slots';
import { isWhole } from './buyer-checks';

/** What the form is made from. */
export interface DraftSource extends UnitInterestFormState {
  project: Pick<ProjectRecord, 'Id' | 'NumberOfInterestUnit'>;
  fields: InterestFields;
  callingCodes: readonly string[];
  translate: Translate;
}

/** What is said about one buyer, beside their own data. */
interface Remarks {
  general: FieldSection;
  /** The cheque number and the note. */
  extras: FieldRecord;
}

/** A unit interest while it is filled in. */
export class InterestDraft {
  private isOtherBuyer = false;
  private isOtherSalesRep = false;
  private given: BookingBuyer = {};
  private readonly current = signal(new Buyer(() => this.source.fields.buyer));
  private readonly remarks = signal<Remarks>(this.newRemarks());
  private readonly locked = signal<readonly string[]>([]);

  /** The names of the buyer's fields with a lead's name and phone: a change here would rename the lead. */
  readonly lockedNames = this.locked.asReadonly();
  /** A lead whose data is complete needs no fields. */
  readonly showsBuyer: boolean;
  readonly note: FieldSetting;
  readonly showsNote = signal(false);
  readonly salesRep = signal<Id>('');
  /** The last check found no sales representative. */
  readonly isSalesRepMarked = signal(false);
  readonly units: UnitSlots;

  constructor(readonly source: DraftSource) {
    const { project, translate, BuyerDetail, UnitInterest } = source;
    const Label = translate('lbl_UIFieldComment');
    this.note = { FieldName: 'comment', Label, Type: CustomFieldType.TextArea };
    this.units = new UnitSlots(project.NumberOfInterestUnit || USUAL_LIMIT, startUnits(source));
    const stored = Object.entries(UnitInterest?.BuyerData ?? {}).filter(([, value]) =>
      isFilled(value),
    );
    const Id = BuyerDetail?.['Id'] as Id | undefined;
    // The lead fills what the interest leaves empty. A 0 stays where the lead has nothing: it may be a choice.
    this.startBuyer({
      ...UnitInterest?.BuyerData,
      ...BuyerDetail,
      ...Object.fromEntries(stored),
      Id,
    });
    this.showsBuyer = !BuyerDetail || !isWhole(this.buyer.compulsory);
    this.startRemarks(UnitInterest);
    this.salesRep.set(UnitInterest?.AgentId ?? '');
  }

  /** Another person is a new buyer, with new fields. */
  get buyer(): Buyer {
    return this.current();
  }

  /** The interest's own fields. They change with the buyer. */
  get general(): FieldSection {
    return this.remarks().general;
  }

  /** The cheque number and the note. They change with the buyer. */
  get extras(): FieldRecord {
    return this.remarks().extras;
  }

  /** The record that the buyer's fields were filled from; empty for a buyer who is typed in. */
  get lead(): Readonly<BookingBuyer> {
    return this.given;
  }

  /** The user has chosen another buyer. */
  get hasOtherBuyer(): boolean {
    return this.isOtherBuyer;
  }

  /** The id of the buyer's lead, also where a request leaves it out, since the service knows the stored buyer. */
  get leadId(): Id | undefined {
    const stored = this.source.UnitInterest?.BuyerData?.['Id'] as Id | undefined;
    return this.buyer.id ?? (this.isOtherBuyer ? undefined : stored);
  }

  /** Whether closing the form could lose anything. */
  get isChanged(): boolean {
    return this.changes.length > 0;
  }

  /** The names of the parts that the user has changed. */
  get changes(): string[] {
    const isAbout = this.isOtherBuyer || this.general.isEdited() || this.extras.edited();
    const isEdited = (field: FieldSetting) => this.buyer.isEdited((one) => one === field);
    return [
      this.source.fields.buyer.filter(isEdited).map(({ FieldName }) => FieldName),
      isAbout ? 'about' : [],
      this.isOtherSalesRep ? 'AgentId' : [],
      this.units.changed() ? 'Units' : [],
    ].flat();
  }

  /** Identifies the buyer: it changes with the lead, the name and the phone. */
  get person(): string {
    const values = this.buyer.requestValues();
    const asked = this.source.fields.buyer.filter(tellsWho);
    return JSON.stringify([this.buyer.id, ...asked.map(({ FieldName }) => values[FieldName])]);
  }

  /** Whether more would go with the buyer than a name, which may only have been typed to look for a lead. */
  get hasMoreThanName(): boolean {
    const remarks = [this.extras.get('comment'), ...Object.values(this.general.requestValues())];
    const hasRemarks = this.hasLead && remarks.some(isFilled);
    return !!this.extras.get('chequeNum') || hasRemarks || this.isDescribed;
  }

  /** Whether the interest was stored for this lead. */
  isStoredBuyer(id: Id): boolean {
    return sameId(id, this.source.UnitInterest?.BuyerData?.['Id'] as Id | undefined);
  }

  chooseSalesRep(id: Id): void {
    this.salesRep.set(id);
    this.isOtherSalesRep = true;
  }

  /** Makes a lead the buyer. Nothing of the earlier one is kept, not even the note about them. */
  takeLead(Id: Id, entries: readonly ProspectValue[]): void {
    this.isOtherBuyer = true;
    this.leaveBuyer(this.isStoredBuyer(Id) ? this.source.UnitInterest : undefined);
    this.startBuyer(leadOf(Id, entries));
  }

  /** Clears the fields for a buyer who is typed in. */
  removeBuyer(): void {
    this.isOtherBuyer = true;
    this.leaveBuyer();
    this.startBuyer({});
  }

  /** The values that the form has for a lead before anything is typed, as a request contains them. */
  valuesOf(lead: Readonly<BookingBuyer>): FormValues {
    return this.buyerOf(lead).requestValues();
  }

  private buyerOf(lead: BookingBuyer): Buyer {
    const { fields, callingCodes, UnitInterest } = this.source;
    const buyer = new Buyer(() => fields.buyer);
    if (this.isOtherBuyer) {
      buyer.takeLead(lead, callingCodes);
      // The interest is saved into the lead, where choices that are no longer on offer would be lost.
      buyer.patch((all) => {
        const choices: FormValues = {};
        fillBindings(all.filter(isSelection), lead, choices, callingCodes);
        return choices;
      });
    } else buyer.fill(lead, callingCodes);
    // In a new interest, a field that the lead leaves empty starts with its default.
    if (!UnitInterest) for (const { record } of buyer.parts) record.isStored = false;
    return buyer;
  }

  /** The buyer was taken from a lead. */
  private get hasLead(): boolean {
    return this.locked().length > 0;
  }

  /** The user has entered more than a name for the buyer. */
  private get isDescribed(): boolean {
    return this.buyer.isEdited((field) => !isName(field));
  }

  /** A note written before there was a buyer stays: it is about the lead that is picked now. */
  private leaveBuyer(stored?: FormValues): void {
    if (this.hasLead || this.isDescribed) this.startRemarks(stored);
    else this.extras.set('chequeNum', '');
  }

  private startRemarks(stored: FormValues = {}): void {
    const { fields, callingCodes } = this.source;
    const { general, extras } = this.newRemarks();
    general.fill(stored, callingCodes);
    if (this.general.showsOptional()) general.addOptional();
    extras.fill([this.note, fields.chequeNumber ?? []].flat(), stored, callingCodes);
    if (extras.get('comment')) this.showsNote.set(true);
    this.remarks.set({ general, extras });
  }

  private newRemarks(): Remarks {
    return {
      general: new FieldSection(() => this.source.fields.general),
      extras: new FieldRecord(),
    };
  }

  private startBuyer(lead: BookingBuyer): void {
    this.given = lead;
    const buyer = this.buyerOf(lead);
    if (this.buyer.showsOptional()) buyer.addOptional();
    const given = buyer.parts.flatMap(({ fields, record }) =>
      fields().filter((one) => tellsWho(one) && hasAnyValue([one], record.values())),
    );
    this.current.set(buyer);
    this.locked.set(given.map(({ FieldName }) => FieldName));
  }
}

/** A lead as the buyer of an interest, from the values that the service lists. */
export function leadOf(Id: Id, entries: readonly ProspectValue[]): BookingBuyer {
  const lead = leadRecord(Id, entries);
  return { ...lead, Name: lead['LastName'] || lead['Name'] };
}

/** The units of the stored interest, else the one that the user came from, else an empty slot. */
function startUnits({ UnitInterest, UnitDetails, translate }: DraftSource): SlotUnit[] {
  if (UnitInterest?.ListUnitName?.length) return UnitInterest.ListUnitName;
  if (UnitInterest || !UnitDetails) return [{}];
  const name = getFieldValueByName(UnitDetails.Fields, 'Name') ?? '';
  return [firstSlot(UnitDetails.Id, name, translate)];
}
