import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { FieldSection } from '#domain/booking-ui/input/field-section';
import type { BookFormConfig, BookingSection } from '#domain/bookings/book-form-config';
import { sectionAt, withoutDepositFields } from '#domain/bookings/field-rows';
import { isOn } from '#domain/documents/slots';

/** The transaction fields that the add-on lines replace. */
const ADDON_FIELD_NAMES: readonly string[] = ['T4', 'T5', 'N1', 'N2'];

/** A section of the form whose fields the project has configured. */
export class ConfiguredSection extends FieldSection {
  constructor(
    fields: readonly FieldSetting[] | null | undefined,
    /** The element ids of the compulsory and of the optional part. */
    readonly ids: readonly [compulsory: string, optional: string],
    /** The project's own title for it. */
    readonly title = '',
  ) {
    super(() => fields ?? []);
  }
}

/** The five sections whose values are at the top level of a booking. */
export class ConfiguredSections {
  /** "Additional requests". */
  readonly transaction: ConfiguredSection;
  readonly summary: ConfiguredSection;
  /** "Other information": what all buyers have in common. */
  readonly common: ConfiguredSection;
  readonly buyerCustom: readonly ConfiguredSection[];

  constructor(config: BookFormConfig['BookingConfig']) {
    const transactionFields = withoutDepositFields(config?.SummaryTransctionFields).filter(
      ({ FieldName }) => !(isOn(config?.ShowManageAddons) && ADDON_FIELD_NAMES.includes(FieldName)),
    );
    this.transaction = new ConfiguredSection(transactionFields, [
      'divBoookingCustomCompulsorySection',
      'divBoookingCustomOptionalSection',
    ]);
    this.summary = titled(sectionAt(config?.SummaryCustomSectionSetting, 0), [
      'divBoookingSumCustomSection',
      'divBoookingSumCustomOptSection',
    ]);
    this.common = new ConfiguredSection(config?.BuyerFieldsCommon, [
      'divBuyerCommFieldSection',
      'divBuyerCommOptFieldSection',
    ]);
    this.buyerCustom = [1, 2].map((number) =>
      titled(sectionAt(config?.BuyerCustomSectionSetting, number - 1), [
        `divBuyerCusSection${number}`,
        `divBuyerCusSection${number}Opt`,
      ]),
    );
  }

  /** The sections above the buyers, in the order of the screen. */
  get ofSummary(): ConfiguredSection[] {
    return [this.transaction, this.summary];
  }

  /** Those below them. */
  get ofBuyers(): ConfiguredSection[] {
    return [this.common, ...this.buyerCustom];
  }

  /** Takes the values of a stored booking. */
  fill(booking: FormValues, callingCodes: readonly string[]): void {
    for (const section of [...this.ofSummary, ...this.buyerCustom])
      section.fill(booking, callingCodes);
    const common = this.common.parts
      .flatMap(({ fields }) => fields())
      .map(({ FieldName: name }) => [name, booking[name] ?? booking[capitalised(name)]] as const);
    this.common.fill({ ...booking, ...Object.fromEntries(common) }, callingCodes);
  }
}

function titled(
  setting: BookingSection | undefined,
  ids: ConfiguredSection['ids'],
): ConfiguredSection {
  return new ConfiguredSection(setting?.Fields, ids, setting?.Title ?? '');
}

/** The service may return a common field's value under its name with a capital first letter. */
function capitalised(name: string): string {
  return name.charAt(0).toUpperCase() + name.slice(1);
}
