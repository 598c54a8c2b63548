import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import type { FormMode } from '#core/constants/form-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { Modals } from '#core/modals/modals';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import { BookingDocuments } from './booking-documents';

const slot = { Id: 'a', Title: 'Agreement', DefaultDocId: 'old', IsOutdated: true };

function setUp(screenMode: FormMode, reply: object = {}) {
  const request = vi.fn(() => Promise.resolve(reply));
  const [showError, viewBookingDocument] = [vi.fn(), vi.fn()];
  const booking = signal({ Id: 2, TransactionPrice: 100 });
  const drawings = { Signatory1: { strokes: [], image: 'data:' } };
  /** What each signature pad was opened with. */
  const offered: unknown[] = [];
  const ask = (_: unknown, { earlier }: { earlier?: unknown }) => {
    offered.push(earlier);
    return Promise.resolve({ data: { drawings } });
  };
  const bookings = {
    generateBookingDocument: request,
    removeBookingDocument: request,
    viewBookingDocument,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingService, useValue: bookings },
      { provide: NotificationService, useValue: { showError, showRequestError: showError } },
      { provide: Modals, useValue: { ask } },
      { provide: ToastService, useValue: { presentToast: vi.fn() } },
      { provide: TranslationService, useValue: { translate: String } },
    ],
  });
  const documents = TestBed.runInInjectionContext(
    () =>
      new BookingDocuments(() => ({
        screenMode,
        projectId: 1,
        booking: booking(),
        unitName: '#05-11',
        isStill: () => Promise.resolve(true),
      })),
  );
  documents.documentList.set([slot, { Id: 'b', Title: 'Card' }]);
  return { documents, request, showError, viewBookingDocument, booking, drawings, offered };
}

describe("a booking's documents", () => {
  it('are generated once on a double tap, and the new one opens', async () => {
    const { documents, request, viewBookingDocument } = setUp('view', { Document: { Id: 'new' } });
    await Promise.all([slot, slot].map((tapped) => documents.generateBookingDocument(tapped)));
    expect(request).toHaveBeenCalledOnce();
    expect(documents.documentList()[0]).toMatchObject({ DefaultDocId: 'new', IsOutdated: false });
    expect(viewBookingDocument.mock.calls).toMatchObject([[1, { DefaultDocId: 'new' }, '#05-11']]);
  });

  it.each<[FormMode, string]>([
    ['edit', 'mesg_FailToGenerateDocument'],
    ['view', 'No template'],
  ])('stay as they were when a generation in mode %s is refused', async (mode, message) => {
    const { documents, showError } = setUp(mode, { Code: '0', Message: 'No template' });
    await documents.generateBookingDocument(slot);
    expect(showError).toHaveBeenCalledWith(message);
    expect(documents.documentList()[0]).toBe(slot);
  });

  it('stay as they were when a removal is refused', async () => {
    const { documents, showError } = setUp('create', { Code: '1' });
    await documents.removeUploadedDoc({ fileId: 'a', defaultDocId: 'old' });
    expect(showError).toHaveBeenCalledOnce();
    expect(documents.documentList()[0]).toBe(slot);
  });

  it('offer what was drawn for another try, until the booking has changed', async () => {
    const { documents, booking, drawings, offered } = setUp('view', { Code: '1' });
    for (const TransactionPrice of [100, 100, 110]) {
      booking.set({ Id: 2, TransactionPrice });
      await documents.signDocument(slot);
    }
    expect(offered).toEqual([undefined, drawings, undefined]);
  });

  it("give way to a ballot's", () => {
    const { documents } = setUp('create');
    documents.takeFromBallot([
      { Id: 'card', TemplateId: 'b' },
      { Id: 'stray', TemplateId: 'c' },
    ]);
    const ids = documents.documentList().map(({ DefaultDocId }) => DefaultDocId);
    expect(ids).toEqual([undefined, 'card']);
  });
});
