import { TestBed } from '@angular/core/testing';
import { Documents } from '#core/files/documents';
import { HttpService } from '#core/http/http.service';
import { Modals } from '#core/modals/modals';
import type { ViewerFile } from '#core/models/viewer-file';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { BookingService } from './booking.service';

function setUp() {
  const opened: string[] = [];
  const show = (_: string, { files: [file] }: { files: ViewerFile[] }) =>
    opened.push(`${file?.type} ${file?.unitName} ${file?.Url}`);
  const fakes = new Map<unknown, object>([
    [HttpService, {}],
    [Modals, { open: show }],
    [Documents, { openOutside: (_: unknown, url: string) => opened.push(`outside ${url}`) }],
    [OrganisationTexts, { documentLinkBase: () => 'view?t=1' }],
  ]);
  TestBed.configureTestingModule({
    providers: [...fakes].map(([provide, useValue]) => ({ provide, useValue })),
  });
  return { service: TestBed.inject(BookingService), opened };
}

describe('BookingService', () => {
  it('shows PDFs and pictures in the viewer, and other documents outside', async () => {
    const { service, opened } = setUp();
    const view = (DocType: string, DefaultDocId?: string) =>
      service.viewBookingDocument('P1', { Title: 'Card', DocType, DefaultDocId }, '#05-02');
    for (const type of ['pdf', 'PNG', 'jpeg']) await view(type, 'd&1');
    await view('pdf');
    const Url = service.getPaymentDocumentLink('P1', 'd2.jpg');
    const proof = { Title: '', DocType: 'jpg', DefaultDocId: 'p', Url };
    await service.viewDepositDocument('P1', proof, '#05-02');

    const link = 'view?t=1&propertyId=P1&docId=d%261';
    expect(opened).toEqual([
      `pdf #05-02 ${link}`,
      `img undefined ${link}`,
      `outside ${link}`,
      'img undefined view?t=1&propertyId=P1&paymentDocId=d2.jpg',
    ]);
  });
});
