import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Ballot, BallotBuyer } from '#domain/ballots/ballot';
import { UnitSlots } from '#domain/units/unit-slots/unit-slots';
import type { BallotSetup } from '../ballot-setup';
import { BuyerBlock } from './buyer-block';
import { FieldBlock } from './field-block';

/** The parts of a stored ballot that are edited and saved one at a time. */
export type BallotSection = 'ballot' | 'buyer' | 'unit' | 'unit-priority';

const BUYER_LIMIT = 3;

/** What is being filled in: a whole new ballot, or one section of a stored one. Each edit has a draft of its own. */
export class BallotDraft {
  private readonly blocks = signal<readonly BuyerBlock[]>([]);
  private hasOtherBuyers = false;

  /** The ballot's own fields and documents. */
  readonly details: FieldBlock;
  readonly buyers = this.blocks.asReadonly();
  readonly canAddBuyer = computed(() => this.blocks().length < BUYER_LIMIT);
  readonly interests: UnitSlots;
  readonly priorities: UnitSlots;

  constructor(
    readonly setup: BallotSetup,
    readonly edit?: { ballot: Ballot; section: BallotSection },
  ) {
    const stored = edit?.ballot;
    this.details = new FieldBlock({
      fields: stored ? setup.ballotFields.map(withFixedNumber) : setup.ballotFields,
      templates: setup.ballotTemplates,
      stored,
      documents: stored?.BallotDocs,
    });
    const buyers = stored?.Buyers?.length ? stored.Buyers : [undefined];
    this.blocks.set(buyers.map((buyer) => new BuyerBlock(setup, buyer)));
    this.interests = new UnitSlots(setup.maxUnits, stored?.Interests ?? []);
    const needsPriority = setup.showsPriorities && this.covers('unit-priority');
    const priorities = stored?.BallotUnits ?? [];
    this.priorities = new UnitSlots(
      setup.maxUnits,
      needsPriority && !priorities.length ? [{}] : priorities,
    );
  }

  /** Identifies the buyers. */
  get persons(): string {
    return this.blocks()
      .map(({ block }) => block.person)
      .join();
  }

  /** Whether closing the form could lose anything. */
  get isChanged(): boolean {
    const blocks = [this.details, ...this.blocks().map(({ block }) => block)];
    return (
      blocks.some(({ isChanged }) => isChanged) ||
      this.hasOtherBuyers ||
      this.interests.changed() ||
      this.priorities.changed()
    );
  }

  /** Whether a section is part of this draft. */
  covers(section: BallotSection): boolean {
    return !this.edit || this.edit.section === section;
  }

  addBuyer(): void {
    if (this.canAddBuyer()) this.setBuyers([...this.blocks(), new BuyerBlock(this.setup)]);
  }

  /** Removes a buyer. The only one is replaced by an empty one. */
  removeBuyer(buyer: BuyerBlock): void {
    const others = this.blocks().filter((other) => other !== buyer);
    this.setBuyers(others.length ? others : [new BuyerBlock(this.setup)]);
  }

  /** Whether a lead is already in a different block. */
  hasElsewhere(leadId: Id, buyer: BuyerBlock): boolean {
    return this.blocks().some((other) => other !== buyer && sameId(other.lead?.Id, leadId));
  }

  /** Replaces a buyer with a lead. None of the buyer's data is kept. */
  takeOver(buyer: BuyerBlock, lead: BallotBuyer): void {
    const block = new BuyerBlock(this.setup, lead);
    this.setBuyers(this.blocks().map((one) => (one === buyer ? block : one)));
  }

  private setBuyers(blocks: readonly BuyerBlock[]): void {
    this.blocks.set(blocks);
    this.hasOtherBuyers = true;
  }
}

/** A stored ballot keeps its number. */
function withFixedNumber(field: FieldSetting): FieldSetting {
  return field.FieldName === 'BallotNumber' ? { ...field, ReadOnly: true } : field;
}
