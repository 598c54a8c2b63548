import { TimeOfDayFormat } from '#core/constants/layout';
import { formatDateAs } from '#core/functions/dates';
import type { UnitField, UnitRecord } from '../records/unit-record';

/** What a unit's card says. A text is empty where the unit lacks its field. */
export interface CardTexts {
  title: string;
  type: string;
  /** The fields that the project has chosen for its list. */
  facts: { text: string; icon: string; parted: boolean }[];
  prices: { label: string; amount: string; psf: string }[];
}

/** Writes a unit's fields as its card shows them. */
export function cardTexts({ Fields }: UnitRecord): CardTexts {
  const fields = (Fields ?? []).filter(({ Value }) => Value != null && Value !== '');
  const named = (name: string) => fields.find(({ FieldName }) => FieldName === name);
  const psf = (name: string) => {
    const field = named(name);
    return field ? `(${joined(field.Value, field.Suffix)})` : '';
  };
  const second = named('PriceLine2');
  return {
    title: whole(named('Name')),
    type: whole(named('Type')),
    facts: fields
      .filter(({ StaticField }) => StaticField === false || StaticField === 0)
      .map((field) => ({
        text: whole(field),
        icon: field.Icon ?? '',
        parted: (field.DisplayOrder ?? 0) > 0,
      })),
    prices: [
      { label: '', amount: whole(named('PriceLine1')), psf: psf('PSF1') },
      {
        label: second?.Prefix ?? '',
        amount: joined(second?.Value, second?.Suffix),
        psf: psf('PSF2'),
      },
    ].filter(({ amount }) => amount),
  };
}

/**
 * The end of a hold that lasts the given minutes: the keys of its texts, and the time with its day unless that is
 * today.
 */
export function holdEnd(minutes: number, datePattern: string, now = new Date()) {
  const end = new Date(now.getTime() + minutes * 60_000);
  const isToday = end.toDateString() === now.toDateString();
  return {
    isToday,
    label: isToday ? 'lbl_UnitListHoldMsg2' : 'lbl_UnitListHoldMsg1',
    time: formatDateAs(end, isToday ? TimeOfDayFormat : `${datePattern} ${TimeOfDayFormat}`),
  };
}

function whole(field: UnitField | undefined): string {
  return joined(field?.Prefix, field?.Value, field?.Suffix);
}

function joined(...parts: (string | null | undefined)[]): string {
  return parts
    .map((part) => String(part ?? '').trim())
    .filter(Boolean)
    .join(' ');
}
