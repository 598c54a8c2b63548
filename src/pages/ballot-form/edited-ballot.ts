import { inject, Injectable, Injector, runInInjectionContext } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Keeper } from '#core/functions/parts-to-save';
import { accepted } from '#core/functions/reply-codes';
import { sameMeaning } from '#core/functions/same-data';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import type { Ballot, BallotBuyer } from '#domain/ballots/ballot';
import { LeadService } from '#domain/leads/lead.service';
import { EditedRecord } from '#shared/page/edited-record';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { stillAsShown } from '#shared/page/still-as-shown';
import { BallotDocuments } from './ballot-documents';
import type { BallotDraft } from './draft/ballot-draft';
import type { LatestBallot } from './draft/ballot-record';
import { BuyerBlock } from './draft/buyer-block';
import {
  contentInWords,
  contentOf,
  SECTION_TITLES,
  type SectionContent,
  storedContent,
} from './draft/section-content';
import { buyerIds, OpenBallot } from './open-ballot';

/**
 * Decides what is saved of a draft when others have changed the same ballot, or the leads that are its buyers. The edited
 * section is one part. Each lead is a record of its own, and each of its values a part.
 */
@Injectable()
export class EditedBallot {
  private readonly ballot = inject(OpenBallot);
  private readonly documents = inject(BallotDocuments);
  private readonly leads = inject(LeadService);
  private readonly texts = inject(OrganisationTexts);
  private readonly translation = inject(TranslationService);
  private readonly injector = inject(Injector);
  private readonly readAgain = readBeforeSaving();
  private readonly isAsShown = stillAsShown();
  /** Those of the sections, by draft, and of the leads, by buyer. */
  private readonly records = new WeakMap<object, unknown>();

  /**
   * Reads everything again, and asks where both have changed the same. Resolves with nothing if nothing is to be sent:
   * the user has closed a question, was told of a failure, or keeps all of what is stored.
   */
  async settle(draft: BallotDraft): Promise<LatestBallot | undefined> {
    const { edit } = draft;
    if (!edit) return this.settleBuyers(draft, draft.buyers());

    const stored = await this.readAgain(() => this.ballot.read(edit.ballot.Id));
    if (stored && edit.section !== 'buyer' && !(await this.hasShownBuyers(stored)))
      return undefined;
    const keeper = stored && (await this.keeperOfSection(draft, stored));
    if (!keeper) return undefined;
    if (edit.section === 'buyer') {
      const blockOf = ({ Id }: BallotBuyer) =>
        draft.buyers().find(({ lead }) => sameId(lead?.Id, Id));
      const theirs = (stored.Buyers ?? []).map((buyer) => blockOf(buyer) ?? buyer);
      return this.settleBuyers(draft, keeper === 'theirs' ? theirs : draft.buyers(), stored);
    }
    if (keeper === 'mine') return { stored, buyers: [] };
    this.ballot.show(stored);
    return undefined;
  }

  /** Whether the ballot still has the buyers on screen, for whom the section was filled in. If not, the user is told. */
  private hasShownBuyers(stored: Ballot): Promise<boolean> {
    const shown = buyerIds(this.ballot.stored());
    this.ballot.take(stored);
    return this.isAsShown(shown, () => Promise.resolve(buyerIds(stored)));
  }

  private async keeperOfSection(draft: BallotDraft, stored: Ballot): Promise<Keeper | undefined> {
    const { section, ballot } = draft.edit!;
    const before = { content: storedContent(draft, ballot) };
    const now = { content: storedContent(draft, stored) };
    const record = this.recordOf<{ content: SectionContent }>(draft, (_, { content }, others) => ({
      title: this.translation.translate(SECTION_TITLES[section]),
      text: contentInWords(draft, content, others.content, this.textOf),
    }));
    const entered = { content: contentOf(draft) };
    // Their version may lack a buyer whom the user has edited. Then the list counts as edited, too.
    const isLost = ({ lead, block }: BuyerBlock) =>
      lead && block.isChanged && !buyerOf(stored, lead.Id);
    const shown = draft.buyers().some(isLost) ? { content: [] } : before;
    const parts = await record.partsToSave({ entered, shown, before, now });
    return parts && (parts.content === now.content ? 'theirs' : 'mine');
  }

  /** @param buyers Those in the form, and those whom only others have put on the ballot. */
  private async settleBuyers(
    draft: BallotDraft,
    buyers: readonly (BuyerBlock | BallotBuyer)[],
    stored?: Ballot,
  ): Promise<LatestBallot | undefined> {
    const latest = await this.readAgain(() =>
      Promise.all(
        buyers.map((one) =>
          one instanceof BuyerBlock ? this.latest(one, draft, stored) : Promise.resolve(one),
        ),
      ),
    );
    if (!latest) return undefined;

    const settled: BallotBuyer[] = [];
    for (const [place, now] of latest.entries()) {
      const one = buyers[place];
      const buyer = one instanceof BuyerBlock ? await this.settleLead(one, now, draft) : now;
      if (!buyer) return undefined;
      settled.push(buyer);
    }
    return { stored, buyers: settled };
  }

  /** A buyer as stored now. One who was typed in may be stored since a save without a reply. */
  private async latest(
    { lead, block }: BuyerBlock,
    { edit }: BallotDraft,
    stored?: Ballot,
  ): Promise<BallotBuyer> {
    const isTyped = (one: BallotBuyer) =>
      !buyerOf(edit?.ballot, one.Id) && sameMeaning(one['Name'], block.values()['Name']);
    const onBallot = lead ? buyerOf(stored, lead.Id) : stored?.Buyers?.find(isTyped);
    if (onBallot || !lead?.Id) return onBallot ?? {};
    const reply = accepted(await this.leads.getLeadDetail({ BuyerId: lead.Id }));
    return this.documents.linkBuyer({ ...reply });
  }

  private async settleLead(
    buyer: BuyerBlock,
    now: BallotBuyer,
    { setup }: BallotDraft,
  ): Promise<BallotBuyer | undefined> {
    const record = this.recordOf<BallotBuyer>(buyer, (name, values) => {
      const field = setup.buyerFields.find(({ FieldName }) => FieldName === name);
      if (field) return { title: field.Label, text: this.textOf(field, values[name]) };
      const titles = values.LeadDocuments?.map(({ Title }) => Title) ?? [];
      return { title: this.translation.translate('lbl_Documents'), text: titles.join(', ') };
    });
    const versions = buyer.versionsWith(now);
    const parts = await record.partsToSave(versions);
    if (!parts) return undefined;
    const isOwn = parts.LeadDocuments === versions.entered.LeadDocuments;
    return { ...parts, LeadDocuments: (isOwn ? buyer.values() : now).LeadDocuments };
  }

  private recordOf<Parts extends object>(
    owner: object,
    inWords: ConstructorParameters<typeof EditedRecord<Parts>>[0],
  ): EditedRecord<Parts> {
    const record =
      (this.records.get(owner) as EditedRecord<Parts> | undefined) ??
      runInInjectionContext(this.injector, () => new EditedRecord(inWords));
    this.records.set(owner, record);
    return record;
  }

  private readonly textOf = (field: FieldSetting, value: unknown) =>
    this.texts.storedValue(field, value);
}

function buyerOf(ballot: Ballot | undefined, id: Id | undefined): BallotBuyer | undefined {
  return ballot?.Buyers?.find((buyer) => sameId(buyer.Id, id));
}
