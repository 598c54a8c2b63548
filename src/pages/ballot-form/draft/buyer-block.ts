import { CustomFieldType } from '#core/constants/form-codes';
import { isName, isPassedOver, isRequired } from '#core/functions/custom-form/field-values';
import { type RecordVersions, shownParts } from '#core/functions/parts-to-save';
import type { FieldSetting } from '#core/models/field-setting';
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

/**
 * One buyer of a ballot while it is filled in: typed by hand, or a known lead, of whom only some fields can be changed.
 */
export class BuyerBlock {
  readonly block: FieldBlock;
  /** The text that the address field starts with. */
  readonly address: string;

  constructor(
    setup: Pick<BallotSetup, 'buyerFields' | 'buyerTemplates'>,
    readonly lead?: BallotBuyer,
  ) {
    this.address = (lead?.[ADDRESS_FIELD] as string | null | undefined) ?? '';
    this.block = new FieldBlock({
      fields: setup.buyerFields.map((field) => (lead ? ofKnownBuyer(field, lead) : opened(field))),
      templates: setup.buyerTemplates,
      stored: lead,
      documents: lead?.LeadDocuments,
    });
    // The address box reports only what is typed.
    if (this.address) this.block.patch({ [ADDRESS_FIELD]: this.address });
  }

  /** Whether the user has entered more than a name, which may only have been typed to search for a lead. */
  get hasMoreThanName(): boolean {
    const { fields, slots } = this.block;
    return (
      fields.some((field) => !isName(field) && this.block.isEntered(field.FieldName)) ||
      slots().some(({ IsTempFile, DefaultDocId }) => IsTempFile && DefaultDocId)
    );
  }

  /** Takes the typed address, and after a pick fills the fields for its parts. */
  takeAddress(field: FieldSetting, address: AddressChange): void {
    this.block.take(field, { type: field.FieldName, modal: address.FormattedAddress });
    const parts = Object.entries(ADDRESS_PARTS).flatMap(([name, part]): [string, string][] => {
      const text = address[part];
      return text ? [[name, this.valueFor(name, text)]] : [];
    });
    if (parts.length) this.block.show(Object.fromEntries(parts));
  }

  /** The first thing that the buyer lacks. */
  check(translate: Translate): FormFault | undefined {
    return this.block.check(translate, { ...this.lead, ...this.block.values() });
  }

  /** The buyer as sent. A lead keeps its own project unless the user chose another. */
  values(): BallotBuyer {
    const values: BallotBuyer = { ...this.lead, ...this.block.valuesOver(this.lead ?? {}) };
    return {
      ...values,
      PropertyId: values.PropertyId || this.lead?.PropertyId,
      LeadDocuments: this.block.sentDocuments() ?? values.LeadDocuments,
    };
  }

  /**
   * The buyer in the form and as stored. Each value is a part of its own, and so are the documents, which are only named
   * here: the service adds to them.
   */
  versionsWith(stored: BallotBuyer): RecordVersions<BallotBuyer> {
    const entered = withNamedDocuments(this.values());
    const before = withNamedDocuments(this.lead ?? {});
    const isEntered = (name: string) =>
      name === 'LeadDocuments' ? this.block.hasOtherDocuments : this.block.isEntered(name);
    const changed = Object.keys(entered).filter(isEntered);
    return {
      entered,
      shown: shownParts(changed, { entered, before }),
      before,
      now: withNamedDocuments(stored),
    };
  }

  /** A single-choice field gets the choice with this text. */
  private valueFor(name: string, text: string): string {
    const field = this.block.fields.find(({ FieldName }) => FieldName === name);
    const isChoice = field?.Type === CustomFieldType.Selection_Single;
    const choice = isChoice && field.SelectionValues?.find(({ Label }) => Label === text);
    return choice ? String(choice.Value) : text;
  }
}

function withNamedDocuments(buyer: BallotBuyer): BallotBuyer {
  const documents = buyer.LeadDocuments ?? [];
  const LeadDocuments = documents.map(({ Id, TemplateId, Title }) => ({ Id, TemplateId, Title }));
  return { ...buyer, LeadDocuments };
}

/** All fields of a buyer who is typed in are checked. */
function opened(field: FieldSetting): FieldSetting {
  return { ...field, Editable: true };
}

/** Required values that the lead lacks can be filled in, or the ballot could never be saved. */
function ofKnownBuyer(field: FieldSetting, lead: BallotBuyer): FieldSetting {
  const isMissing = !isPassedOver(field) && isRequired(field) && !isStored(lead[field.FieldName]);
  return field.Editable || isMissing ? opened(field) : { ...field, ReadOnly: true };
}
