import { inject } from '@angular/core';
import { sameId } from '#core/functions/ids';
import { accepted, RefusedError } from '#core/functions/reply-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import { isLead, type Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import type { UnitInterestDetail } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';
import { EditedRecord } from '#shared/page/edited-record';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { type DraftSource, InterestDraft } from './interest-draft';
import { type InterestParts, type StoredInterests, versionsOf } from './interest-parts';
import { partInWords } from './part-in-words';

/** What to save of an interest. */
export interface SettledInterest {
  parts: InterestParts;
  /** The buyer's lead; none for a buyer who was typed in, or who is that of the stored interest. */
  leadId?: Id;
}

/** What the form can look up. */
interface LookUps {
  /** Reads a lead as for one that is picked. */
  readPicked: (id: Id) => Promise<BookingBuyer>;
  salesRepName: (id: Id) => string | undefined;
}

/**
 * Decides what is saved of the form when others have changed the same interest, or the lead that is its buyer. Create it
 * in an injection context.
 */
export class EditedInterest {
  private readonly units = inject(UnitService);
  private readonly leads = inject(LeadService);
  private readonly texts = inject(OrganisationTexts);
  private readonly readAgain = readBeforeSaving();
  /** The stored interest as it was found last. */
  private stored: InterestDraft;
  private readonly record = new EditedRecord<InterestParts>((name, parts, others) =>
    partInWords(String(name), {
      parts,
      others,
      drafts: [this.draft, this.stored],
      salesRepName: this.lookUps.salesRepName,
      datePattern: this.texts.datePattern,
    }),
  );

  constructor(
    private readonly draft: InterestDraft,
    private readonly lookUps: LookUps,
  ) {
    this.stored = draft;
  }

  /**
   * Reads everything again, and asks where both have changed the same. Resolves with nothing if nothing must be sent: the
   * user has closed a question, or was told that something can't be read.
   */
  async settle(cheque: DocumentSlot | undefined): Promise<SettledInterest | undefined> {
    const { draft } = this;
    const found = await this.readAgain(() => this.read());
    if (!found) return undefined;
    const { now } = found;
    this.stored = now;
    const versions = versionsOf(draft, found, cheque);
    const parts = await this.record.partsToSave(versions);
    if (!parts) return undefined;

    const { about, Units, AgentId } = parts;
    const isTheirBuyer = about === versions.now.about && !sameId(about.leadId, draft.leadId);
    const isStoredBuyer = !draft.buyer.id && sameId(about.leadId, now.leadId);
    return {
      parts: isTheirBuyer ? { ...now.buyer.requestValues(), about, Units, AgentId } : parts,
      leadId: isStoredBuyer ? undefined : about.leadId,
    };
  }

  private async read(): Promise<StoredInterests> {
    const { source, lead, hasOtherBuyer } = this.draft;
    const { UnitInterest, BuyerDetail } = source;
    const [interest, openedFrom, picked] = await Promise.all([
      UnitInterest && this.readInterest(UnitInterest.Id),
      BuyerDetail && this.readLead(BuyerDetail['Id'] as Id),
      hasOtherBuyer && lead.Id ? this.lookUps.readPicked(lead.Id) : undefined,
    ]);
    // The interest may have another buyer by now than the lead from which the form was opened.
    const isOwn = !interest || sameId(interest.BuyerData?.['Id'] as Id, openedFrom?.Id);
    const latest: DraftSource = {
      ...source,
      UnitInterest: interest,
      BuyerDetail: isOwn ? openedFrom : undefined,
    };
    return { before: new InterestDraft(source), now: new InterestDraft(latest), picked };
  }

  private async readLead(BuyerId: Id): Promise<Lead> {
    const reply = await this.leads.getLeadDetail({ BuyerId });
    if (isLead(reply)) return reply;
    throw new RefusedError(reply);
  }

  private async readInterest(UnitInterestId: Id): Promise<UnitInterestDetail> {
    const body = { UnitInterestId, SkipThisUnitText: true };
    const reply = accepted(await this.units.getUnitInterestDetails(body));
    if (!reply.UnitInterestDetail) throw new RefusedError(reply);
    return reply.UnitInterestDetail;
  }
}
