import { type Call, type Reply, signedIn, upload } from '../contract/endpoint';
import { type SentFile, file, id, optional, recordOf } from '../contract/kinds';
import { type PdfLine, pdf } from '../media/pdf';
import { inkOf } from '../media/signature';
import type { Booking, StoredDocument } from '../records/booking';
import { TEMPLATES } from '../records/booking-form';
import { mayOpen } from '../records/bookings';
import { shortDay } from '../records/calendar';
import { exactPriceLine } from '../records/market';
import { refuse } from './account-rules';
import { aboutBooking, maybeText, withLiveBooking } from './booking-access';
import { documentRecord } from './booking-record';

const NO_SLOT = 'This document has no place in a booking.';
const NO_DOCUMENT = 'This document is not there any more.';
const REMOVED = { Message: 'The document is removed.' };

const templateOf = (id: string) => TEMPLATES.find(({ Id }) => Id === id);

/** Stores a file. A type that no browser shows is recognised by the file's extension. */
function keep(sent: SentFile, { world }: Call, more: Partial<StoredDocument>): StoredDocument {
  const [, id = '', ending] = /([^/]+)\.(\w+)$/.exec(world.uploads.keep(sent)) ?? [];
  const type = ending === 'bin' ? /\.(\w+)$/.exec(sent.name)?.[1]?.toLowerCase() : ending;
  return { id, type: type ?? 'bin', time: Date.now(), ...more };
}

const stored = (document: StoredDocument): Reply => ({ Document: documentRecord(document) });

function contentOf(booking: Booking): PdfLine[] {
  const { unit, reference, buyers, listPrice, discount, addons, price } = booking;
  const money = (amount: number) => exactPriceLine(unit.project.market, amount);
  const extras = addons.reduce((sum, addon) => sum + addon.price, 0);
  return [
    `${unit.project.name}, ${unit.name}`,
    `Booking ${reference}, ${shortDay(Date.now())}`,
    '',
    ...buyers.map((buyer, i) => `Buyer ${i + 1}: ${String(buyer['Name'])}`),
    '',
    ['Price', money(listPrice)],
    ['Discount', money(discount)],
    ...(extras ? [['Add-ons', money(extras)] as PdfLine] : []),
    ['Purchase price', money(price)],
  ];
}

const signatories = Object.fromEntries([1, 2, 3, 4, 5, 6].map((n) => [`Signatory${n}`, maybeText]));

/** The documents of bookings and the proofs of deposits. */
export const bookingDocuments = {
  UploadBookingDoc: upload(
    {
      TemplateId: id,
      File: file,
      ReferenceId: optional(id),
      BookingId: optional(id),
      PropertyId: id,
    },
    ({ TemplateId, File, ReferenceId, BookingId }, call) => {
      if (!templateOf(TemplateId)?.AllowUpload) return refuse(NO_SLOT);
      const document = keep(File, call, { template: TemplateId, by: call.session.person.name });
      if (ReferenceId && !BookingId) {
        call.world.bookings.loose.set(document.id, { ...document, reference: ReferenceId });
        return stored(document);
      }
      return withLiveBooking(BookingId, call, (booking) => {
        booking.documents.unshift(document);
        return stored(document);
      });
    },
  ),
  RemoveBookingDocument: signedIn(
    { TempDocumentId: optional(id), BookingId: optional(id), DocumentId: optional(id) },
    ({ TempDocumentId, BookingId, DocumentId }, call) => {
      if (TempDocumentId)
        return call.world.bookings.loose.delete(TempDocumentId) ? REMOVED : refuse(NO_DOCUMENT);
      return withLiveBooking(BookingId, call, (booking) => {
        const place = booking.documents.findIndex((one) => one.id === DocumentId);
        if (place < 0) return refuse(NO_DOCUMENT);
        booking.documents.splice(place, 1);
        return REMOVED;
      });
    },
  ),
  GenerateBookingDoc: signedIn(
    { BookingId: id, TemplateId: id, Signature: optional(recordOf(signatories)) },
    aboutBooking((booking, { TemplateId, Signature }, call) => {
      const template = templateOf(TemplateId);
      if (!template?.AllowGenerate) return refuse(NO_SLOT);
      const signatures = Object.entries(template.Setting ?? {}).flatMap(([key, caption]) => {
        const ink = inkOf(Signature?.[key] ?? '');
        return ['', ...(ink ? [ink] : []), ink ? `${caption}` : `${caption}: not signed yet`];
      });
      const bytes = pdf(template.Title, [[...contentOf(booking), ...signatures]]);
      const made = { name: template.Title, type: 'application/pdf', bytes };
      const document = keep(made, call, { template: TemplateId });
      booking.documents.unshift(document);
      return stored(document);
    }),
  ),
  BookingDocumentVersions: signedIn(
    { BookingId: id, TemplateId: id },
    ({ BookingId, TemplateId }, call) =>
      withLiveBooking(BookingId, call, ({ documents }) => ({
        Documents: documents
          .filter(({ template }) => template === TemplateId)
          .map((one) => ({ ...documentRecord(one), Title: templateOf(TemplateId)?.Title })),
      })),
  ),
  UploadDepositDoc: upload(
    { Id: optional(id), File: file, BookingPaymentId: optional(id), PropertyId: id },
    ({ File, BookingPaymentId, PropertyId }, call) => {
      const { world, session } = call;
      const project = world.project(PropertyId, session);
      const payment = (project ? world.bookings.of(project) : [])
        .filter((booking) => mayOpen(booking, session))
        .flatMap(({ payments }) => payments)
        .find((one) => one.id === BookingPaymentId);
      if (BookingPaymentId && !payment) return refuse('This deposit is not there any more.');
      const document = keep(File, call, { by: session.person.name });
      if (payment) payment.proof = document;
      else world.bookings.loose.set(document.id, document);
      return stored(document);
    },
  ),
  // The proof of a stored deposit is deleted when its booking is saved without it.
  RemoveDepositDocument: signedIn({ DepositTempName: id }, ({ DepositTempName }, { world }) => {
    world.bookings.loose.delete(DepositTempName.replace(/\.\w+$/, ''));
    return REMOVED;
  }),
};
