import { requestValues } from '#core/functions/custom-form/payload';
import { sameId } from '#core/functions/ids';
import { type RecordVersions, shownParts } from '#core/functions/parts-to-save';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import type { UnitInterestRequest } from '#domain/units/records/interest-records';
import type { DraftSource, InterestDraft } from './interest-draft';

/** An interest in parts that only make sense as a whole. Each value of the buyer is a part, too, by its field's name. */
export interface InterestParts extends FormValues {
  /** In the order of the buyer's priorities. */
  Units: (Id | null)[];
  /** The sales representative. */
  AgentId: Id;
  about: AboutBuyer;
}

/** Whose interest it is, with what is noted about them. */
interface AboutBuyer {
  /** None for a buyer who was typed in. */
  leadId?: Id;
  name: unknown;
  /** The note, the cheque and the interest's own fields. */
  fields: FormValues;
}

/** The stored interest: as the form was opened on it, and as it is now. */
export interface StoredInterests {
  before: InterestDraft;
  now: InterestDraft;
  /** The lead that the user has picked, as it is now. */
  picked?: BookingBuyer;
}

/** A draft in parts, with the slot of its cheque where the form has one. */
export function partsOf(draft: InterestDraft, cheque: DocumentSlot | undefined): InterestParts {
  const { source, buyer, general, extras, note, units, salesRep, leadId } = draft;
  const values = buyer.requestValues();
  const noted = [note, source.fields.chequeNumber ?? []].flat();
  return {
    ...values,
    Units: units.rows().map(({ UnitId }) => UnitId ?? null),
    AgentId: salesRep(),
    about: {
      ...(leadId && { leadId }),
      name: values['Name'],
      fields: {
        ...general.requestValues(),
        ...requestValues(noted, extras.values()),
        ...(cheque && { DocumentId: cheque.DefaultDocId ?? null }),
      },
    },
  };
}

/** The form's parts beside the stored ones. The buyer's values are compared with those of the same lead. */
export function versionsOf(
  draft: InterestDraft,
  stored: StoredInterests,
  cheque: DocumentSlot | undefined,
): RecordVersions<InterestParts> {
  const storedParts = (stored: InterestDraft, lead: Readonly<BookingBuyer>): InterestParts => {
    const DefaultDocId = stored.source.UnitInterest?.DocumentId ?? undefined;
    const { Units, AgentId, about } = partsOf(stored, cheque && { ...cheque, DefaultDocId });
    return { ...draft.valuesOf(lead), Units, AgentId, about };
  };
  const isReplaced =
    !!stored.now.source.UnitInterest && !sameId(stored.before.leadId, stored.now.leadId);
  const sameLead = isReplaced ? draft.lead : stored.now.lead;
  const entered = partsOf(draft, cheque);
  const before = storedParts(stored.before, draft.lead);
  const now = storedParts(stored.now, draft.hasOtherBuyer ? (stored.picked ?? {}) : sameLead);

  // The user's own cheque is stored as soon as it is uploaded.
  const { DocumentId } = now.about.fields;
  if (DocumentId && DocumentId === entered.about.fields['DocumentId'])
    before.about.fields['DocumentId'] = DocumentId;

  const shown = shownParts(draft.changes, { entered, before });
  // Whoever has typed about the buyer also means this buyer, if others have put another in.
  if (isReplaced && draft.buyer.isEdited()) shown.about = now.about;
  return { entered, shown, before, now };
}

/** The interest as it is sent. Without a lead's id, the stored buyer is meant. */
export function requestOf(
  { project, UnitInterest }: DraftSource,
  { Units, AgentId, about, ...values }: InterestParts,
  { leadId, isDuplicateMeant }: { leadId?: Id; isDuplicateMeant?: boolean },
): UnitInterestRequest {
  const buyer = {
    PropertyId: project.Id,
    ...(isDuplicateMeant && { Duplicate: true }),
    ...values,
    ...(leadId && { Id: leadId }),
    AgentId,
  };
  const own = UnitInterest ? { Id: UnitInterest.Id } : { DocumentUploadedBy: AgentId };
  return { Units, Buyers: [buyer], InterestFields: { ...about.fields, ...own } };
}
