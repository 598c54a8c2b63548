import type { PointGroup } from 'signature_pad';
import type { DocumentSlot, Signatory } from '#core/models/document-slot';
import type { Signatures } from '#domain/bookings/booking-requests';
import type { Size } from '#shared/util/element-size';

const NUMBERS = [1, 2, 3, 4, 5, 6] as const;
type SignatoryNumber = (typeof NUMBERS)[number];

/** Someone who signs the document. */
export interface SignatoryTab {
  Field: Signatory;
  Title: string;
}

/** What a signatory has drawn. */
export interface Drawing {
  strokes: readonly PointGroup[];
  /** As a data URL. */
  image: string;
}

export type Drawings = Partial<Record<Signatory, Drawing>>;

/** The image of each signatory, by number; null for one who didn't sign. */
export interface SignatureResult extends Record<`buyer${SignatoryNumber}SignUrl`, string | null> {
  /** For another attempt, if the document couldn't be generated. */
  drawings: Drawings;
}

/** The signatories for whom the template has a caption. */
export function signatoryTabs(setting: DocumentSlot['Setting']): SignatoryTab[] {
  return NUMBERS.flatMap((number) => {
    const Field = `Signatory${number}` as const;
    const Title = setting?.[Field];
    return Title ? { Field, Title } : [];
  });
}

export function signatureResult(drawings: Drawings): SignatureResult {
  const images = NUMBERS.map((n) => [`buyer${n}SignUrl`, drawings[`Signatory${n}`]?.image ?? null]);
  return { ...(Object.fromEntries(images) as Omit<SignatureResult, 'drawings'>), drawings };
}

/** The images as a request for a signed document takes them. */
export function signaturesOf(result: SignatureResult): Signatures {
  return Object.fromEntries(NUMBERS.map((n) => [`Signatory${n}`, result[`buyer${n}SignUrl`]]));
}

/** The strokes, scaled to fit the pad: a smaller one, as when the phone is turned, would cut them off. */
export function fitted(strokes: readonly PointGroup[], { width, height }: Size): PointGroup[] {
  const scale = strokes
    .flatMap(({ points }) => points)
    .reduce(
      (least, { x, y }) => Math.min(least, width / Math.max(x, 1), height / Math.max(y, 1)),
      1,
    );
  return strokes.map((stroke) => ({
    ...stroke,
    points: stroke.points.map((point) => ({ ...point, x: point.x * scale, y: point.y * scale })),
  }));
}
