import { signal } from '@angular/core';
import { CustomFieldType } from '#core/constants/form-codes';
import { isFilled } from '#core/functions/custom-form/field-values';
import { requestValues } from '#core/functions/custom-form/payload';
import { sameId } from '#core/functions/ids';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { Buyer } from '#domain/booking-ui/input/buyer';
import { FieldRecord } from '#domain/booking-ui/input/field-record';
import { FieldSection } from '#domain/booking-ui/input/field-section';
import type { ProspectValue } from '#domain/bookings/booking-requests';
import type { InterestFields } from '#domain/interests/interest-fields';
import type { UnitInterestFormState } from '#domain/interests/interest-links';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitInterestRequest } from '#domain/units/records/interest-records';
import { getFieldValueByName } from '#domain/units/unit-fields';
import {
  firstSlot,
  type SlotUnit,
  UnitSlots,
  USUAL_LIMIT,
} from '#domain/units/unit-slots/unit-slots';

/** What the form is made from. */
export interface DraftSource extends UnitInterestFormState {
  project: Pick<ProjectRecord, 'Id' | 'NumberOfInterestUnit'>;
  fields: InterestFields;
  callingCodes: readonly string[];
  translate: Translate;
}

/** A unit interest while it is filled in. */
export class InterestDraft {
  private pickedBuyerId?: Id;
  private hasOtherSalesRep = false;

  readonly buyer = new Buyer(() => this.source.fields.buyer);
  readonly general = new FieldSection(() => this.source.fields.general);
  /** Holds the cheque number and the note. */
  readonly extras = new FieldRecord();
  readonly note: FieldSetting;
  readonly showsNote = signal(false);
  readonly salesRep = signal<Id>('');
  /** The last check missed the sales representative. */
  readonly isSalesRepMarked = signal(false);
  readonly units: UnitSlots;

  constructor(readonly source: DraftSource) {
    const { project, fields, callingCodes, translate, BuyerDetail, UnitInterest } = source;
    const Label = translate('lbl_UIFieldComment');
    this.note = { FieldName: 'comment', Label, Type: CustomFieldType.TextArea };
    this.units = new UnitSlots(project.NumberOfInterestUnit || USUAL_LIMIT, startUnits(source));
    const stored = Object.entries(UnitInterest?.BuyerData ?? {}).filter(([, value]) =>
      isFilled(value),
    );
    this.buyer.fill({ ...BuyerDetail, ...Object.fromEntries(stored) }, callingCodes);
    if (!UnitInterest) return;

    this.general.fill(UnitInterest, callingCodes);
    this.extras.fill([this.note, fields.chequeNumber ?? []].flat(), UnitInterest, callingCodes);
    this.showsNote.set(!!this.extras.get('comment'));
    this.salesRep.set(UnitInterest.AgentId ?? '');
  }

  /** Whether closing the form could lose anything. */
  get isChanged(): boolean {
    return (
      this.buyer.isEdited() ||
      this.general.isEdited() ||
      this.extras.edited() ||
      this.units.changed() ||
      this.hasOtherSalesRep ||
      !!this.pickedBuyerId
    );
  }

  chooseSalesRep(id: Id): void {
    this.salesRep.set(id);
    this.hasOtherSalesRep = true;
  }

  /** The lead who is the buyer; none for one who was typed in. */
  buyerId(): Id | undefined {
    return this.pickedBuyerId ?? (this.source.BuyerDetail?.['Id'] as Id | undefined);
  }

  /** Whether the interest was stored for this lead. */
  isStoredBuyer(id: Id): boolean {
    return sameId(id, this.source.UnitInterest?.BuyerData?.['Id'] as Id | undefined);
  }

  /** Makes a lead the buyer. What an earlier one had filled in goes, and what the user typed stays. */
  takeLead(id: Id, entries: readonly ProspectValue[]): void {
    const lastName = entries.find(({ Field }) => Field === 'LastName');
    const named = lastName ? [...entries, { ...lastName, Field: 'Name' }] : entries;
    this.buyer.takeLead(id, named, this.source.callingCodes);
    this.pickedBuyerId = id;
    // The stored cheque number is of the buyer for whom the interest was stored.
    const [shown, stored] = [this.extras.get('chequeNum'), this.source.UnitInterest?.['chequeNum']];
    if (this.isStoredBuyer(id)) this.extras.set('chequeNum', shown || stored);
    else if (shown === stored) this.extras.set('chequeNum', '');
  }

  /** The interest as it is sent, with the slot of its cheque where the form has one. */
  request(cheque: DocumentSlot | undefined, duplicateAccepted: boolean): UnitInterestRequest {
    const { project, fields, UnitInterest } = this.source;
    const AgentId = this.salesRep();
    const buyerId = this.buyerId();
    const buyer: FormValues = {
      PropertyId: project.Id,
      ...(duplicateAccepted && { Duplicate: true }),
      ...this.buyer.requestValues(),
      ...(buyerId && { Id: buyerId }),
      AgentId,
    };
    return {
      Units: this.units.rows().map(({ UnitId }) => UnitId ?? null),
      Buyers: [buyer],
      InterestFields: {
        ...this.general.requestValues(),
        ...requestValues([this.note, fields.chequeNumber ?? []].flat(), this.extras.values()),
        ...(cheque && { DocumentId: cheque.DefaultDocId ?? null }),
        ...(UnitInterest ? { Id: UnitInterest.Id } : { DocumentUploadedBy: AgentId }),
      },
    };
  }
}

/** The units of the stored interest, else the one that the user came from, else an empty slot. */
function startUnits({ UnitInterest, UnitDetails, translate }: DraftSource): SlotUnit[] {
  if (UnitInterest?.ListUnitName?.length) return UnitInterest.ListUnitName;
  if (UnitInterest || !UnitDetails) return [{}];
  const name = getFieldValueByName(UnitDetails.Fields, 'Name') ?? '';
  return [firstSlot(UnitDetails.Id, name, translate)];
}
