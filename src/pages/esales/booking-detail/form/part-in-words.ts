import { dateOrAsIs, readDayAndTime } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import {
  fieldRows,
  filledRows,
  type RowFormat,
  usableBuyerFields,
} from '#domain/bookings/field-rows';
import type { PartInWords } from '#shared/page/edited-record';
import type { BookingForm } from './booking-form';
import { PROOF_FIELD } from './deposits/partial-deposits';
import type { BookingParts } from './request-record';

/** Two versions of a booking in the question whose to keep. */
export interface TwoVersions {
  parts: BookingParts;
  /** The version to tell it from. */
  others: BookingParts;
  /** The user's form, and an untouched one of the stored booking: together they know all names. */
  forms: readonly BookingForm[];
  datePattern: string;
}

/** A part of a booking in a few words: its total, its amounts, or the names in it. */
export function partInWords(name: keyof BookingParts, versions: TwoVersions): PartInWords {
  const { parts, others, forms, datePattern } = versions;
  const [form] = forms;
  if (!form) return { title: '', text: '' };
  const { translate, money, settings } = form.source;
  const config = settings.BookingConfig;
  const format = { datePattern, translate };

  switch (name) {
    case 'price': {
      const { Price, Discount } = parts.price;
      const discount = Discount ? `${translate('lbl_Discount')} ${money.format(Discount)}` : '';
      const text = [money.format(Price), discount].filter(Boolean).join(', ');
      return { title: translate('lbl_TransactionPrice'), text };
    }
    case 'deposits': {
      const { Deposits, Deposit, T6, T7 } = parts.deposits;
      const single = [money.format(Number(Deposit) || 0), T6, T7].filter(Boolean).join(', ');
      const proof = { ...PROOF_FIELD, Label: translate('lbl_Cheque') };
      const fields = [...(config?.BookingPaymentSetting ?? []), proof];
      const text = Deposits
        ? listInWords(Deposits, others.deposits.Deposits, fields, format)
        : single;
      return { title: form.deposits.term, text };
    }
    case 'Buyers': {
      const fields = usableBuyerFields(config?.BuyerFields);
      const text = listInWords(parts.Buyers, others.Buyers, fields, format);
      return { title: translate('lbl_Buyer'), text };
    }
    case 'sellers': {
      const { SalesRep, SalesRep2, Mi } = parts.sellers;
      const text = [SalesRep, SalesRep2, Mi].map((id) => sellerName(id, forms)).filter(Boolean);
      return { title: translate('lbl_Sales_Rep'), text: text.join(', ') };
    }
    default:
      return fieldInWords(String(name), parts, form, format);
  }
}

/** For each entry its first value, and those that the other version doesn't have. A document is named by its label. */
function listInWords(
  entries: readonly FormValues[] = [],
  others: readonly FormValues[] = [],
  fields: readonly FieldSetting[],
  format: RowFormat,
): string {
  const texts = entries.map((entry, place) => {
    const telling = fields.filter(
      ({ FieldName: name }, index) => !index || !sameMeaning(entry[name], others[place]?.[name]),
    );
    return filledRows(telling, entry, format)
      .map(({ label, value }) => value || label)
      .join(', ');
  });
  return texts.join('; ');
}

function sellerName(id: Id | null | undefined, forms: readonly BookingForm[]): string | undefined {
  const known = forms.flatMap(({ sellers }) => [...sellers.options(), ...sellers.agencies]);
  return id ? known.find(({ value }) => sameId(value, id))?.text : undefined;
}

function fieldInWords(
  name: string,
  parts: BookingParts,
  { dates, sections }: BookingForm,
  format: RowFormat,
): PartInWords {
  const date = dates.shown().find((one) => one.name === name);
  if (date) {
    const day = readDayAndTime(parts[name] as string | null);
    return { title: date.label, text: day ? dateOrAsIs(day, format.datePattern) : '' };
  }
  const field = [...sections.ofSummary, ...sections.ofBuyers]
    .flatMap((section) => section.parts.flatMap(({ fields }) => fields()))
    .find(({ FieldName }) => FieldName === name);
  const [row] = field ? fieldRows([field], parts, format) : [];
  return { title: row?.label ?? name, text: row?.value ?? '' };
}
