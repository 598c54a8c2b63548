import { CustomFieldType } from '#core/constants/form-codes';
import { isUnreadable } from '#core/functions/dates';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import type { BallotBuyer } from '#domain/ballots/ballot';
import { isStored } from '#shared/fields/stored-value';
import type { AddressChange } from '#shared/pickers/places/address.component';
import type { BallotSetup } from '../ballot-setup';
import { FieldBlock, type FormFault } from './field-block';

/** The buyer field that suggests places. */
export const ADDRESS_FIELD = 'Address1';

/** The part of a picked address that each of these fields takes. */
const ADDRESS_PARTS = {
  Country: 'Country',
  PostalCode: 'Postcode',
  Address3: 'Area',
  Address4: 'Locality',
  Address5: 'State',
} as const;

/** What the user has put into a block, as against what came with its lead. */
interface OwnEntries {
  values: FormValues;
  documents: readonly DocumentSlot[];
}

/** One buyer of a ballot while it is filled in: typed by hand, or a known lead of whom only some fields can change. */
export class BuyerBlock {
  private isDuplicate?: boolean;
  /** The lead's values, and the user's where the lead has none. */
  private readonly start: BallotBuyer;
  /** The fields whose start value is the user's. */
  private readonly keptNames: readonly string[];

  readonly block: FieldBlock;
  /** The text that the address field starts with. */
  readonly address: string;

  constructor(
    private readonly setup: Pick<BallotSetup, 'buyerFields' | 'buyerTemplates'>,
    readonly lead?: BallotBuyer,
    own: OwnEntries = { values: {}, documents: [] },
  ) {
    const kept = Object.entries(own.values).filter(([name]) => !isStored(lead?.[name]));
    this.keptNames = kept.map(([name]) => name);
    this.start = { ...lead, ...Object.fromEntries(kept) };
    this.address = (this.start[ADDRESS_FIELD] as string | null | undefined) ?? '';
    this.block = new FieldBlock({
      fields: setup.buyerFields.map(lead ? ofKnownBuyer : ofNewBuyer),
      templates: setup.buyerTemplates,
      stored: lead && this.start,
      documents: [...(lead?.LeadDocuments ?? []), ...own.documents],
    });
    // The address box reports only what is typed.
    if (this.address) this.block.patch({ [ADDRESS_FIELD]: this.address });
  }

  /** The block that takes this one's place for another lead. Of this one, only what the user entered goes along. */
  takenOverBy(lead: BallotBuyer): BuyerBlock {
    const isOwn = (name: string) => this.keptNames.includes(name) || this.block.isEntered(name);
    const values = Object.entries(this.values()).filter(
      ([name, value]) => isOwn(name) && isStored(value) && !isUnreadable(value),
    );
    const documents = this.block.slots().filter((slot) => slot.IsTempFile && slot.DefaultDocId);
    return new BuyerBlock(this.setup, lead, { values: Object.fromEntries(values), documents });
  }

  /** Takes the typed address, and after a pick lays its parts over the fields that are made for them. */
  takeAddress(field: FieldSetting, address: AddressChange): void {
    this.block.take(field, { type: field.FieldName, modal: address.FormattedAddress });
    const parts = Object.entries(ADDRESS_PARTS).flatMap(([name, part]): [string, string][] => {
      const text = address[part];
      return text ? [[name, this.valueFor(name, text)]] : [];
    });
    if (parts.length) this.block.show(Object.fromEntries(parts));
  }

  /** Keeps the user's answer to whether the buyer is meant although a lead has the same number. */
  setDuplicate(isMeant: boolean): void {
    this.isDuplicate = isMeant;
  }

  /** The first thing that the buyer lacks. */
  check(translate: Translate): FormFault | undefined {
    return this.block.check(translate, this.values());
  }

  /** The buyer as sent. A lead keeps its own project unless the user chose another. */
  record(projectId: Id): BallotBuyer {
    const values = this.values();
    return {
      ...values,
      PropertyId: values.PropertyId || this.lead?.PropertyId || projectId,
      LeadDocuments: this.block.sentDocuments() ?? values.LeadDocuments,
      Duplicate: this.isDuplicate ?? values.Duplicate,
    };
  }

  private values(): BallotBuyer {
    return { ...this.start, ...this.block.values() };
  }

  /** A field of one choice takes the choice that bears the text. */
  private valueFor(name: string, text: string): string {
    const field = this.block.fields.find(({ FieldName }) => FieldName === name);
    const isChoice = field?.Type === CustomFieldType.Selection_Single;
    const choice = isChoice && field.SelectionValues?.find(({ Label }) => Label === text);
    return choice ? String(choice.Value) : text;
  }
}

/** All fields of a buyer who is typed in are checked. */
function ofNewBuyer(field: FieldSetting): FieldSetting {
  return { ...field, Editable: true };
}

function ofKnownBuyer(field: FieldSetting): FieldSetting {
  return field.Editable ? field : { ...field, ReadOnly: true };
}
