import { TestBed } from '@angular/core/testing';
import { LoadingService } from '#core/feedback/loading.service';
import { Documents } from '#core/files/documents';
import { HttpService } from '#core/http/http.service';
import { Modals } from '#core/modals/modals';
import type { ViewerFile } from '#core/models/viewer-file';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import type { BookingDetailObject } from './booking-details';
import { BookingService } from './booking.service';

function setUp() {
  const replies: ((reply: BookingDetailObject) => void)[] = [];
  const opened: string[] = [];
  const show = (_: string, { files: [file] }: { files: ViewerFile[] }) =>
    opened.push(`${file?.type} ${file?.unitName} ${file?.Url}`);
  const fakes = new Map<unknown, object>([
    [HttpService, { postRequestPromise: () => new Promise((resolve) => replies.push(resolve)) }],
    [LoadingService, { during: (task: unknown) => task }],
    [Modals, { open: show }],
    [Documents, { openOutside: (_: unknown, url: string) => opened.push(`outside ${url}`) }],
    [OrganisationTexts, { documentLinkBase: () => 'view?t=1' }],
  ]);
  TestBed.configureTestingModule({
    providers: [...fakes].map(([provide, useValue]) => ({ provide, useValue })),
  });
  return { service: TestBed.inject(BookingService), replies, opened };
}

const booking = (Id: string): BookingDetailObject => ({
  BookingDetails: { Id, ReissueDates: { LastNumber: 1 } },
  UnitDetail: { Id: 'U1', PropertyId: 'P1' },
});

describe('BookingService', () => {
  it('holds the reply of the newest look-up, and gives each caller its own', async () => {
    const { service, replies } = setUp();
    const lookUps = ['A', 'B'].map((id) => service.retrieveBookingDetailsRoute(null, id));
    replies[1]?.(booking('B'));
    await lookUps[1];
    replies[0]?.(booking('A'));
    expect((await lookUps[0])?.found).toEqual(booking('A'));
    expect(service.BookingDetailObject).toEqual(booking('B'));

    service.changeReissue('A', { LastNumber: 2 });
    expect(service.BookingDetailObject).toEqual(booking('B'));
  });

  it.each([
    ['0', booking('A')],
    ['1', undefined],
    ['203', undefined],
  ])('after a look-up that finds nothing, with code %s, holds %j', async (Code, held) => {
    const { service, replies } = setUp();
    service.hold(booking('A'));
    const lookUp = service.retrieveBookingDetailsRoute(null, 'B');
    replies[0]?.({ Code });
    await lookUp;
    expect(service.BookingDetailObject).toEqual(held);
  });

  it('shows PDFs and pictures in the viewer, and other documents outside', async () => {
    const { service, opened } = setUp();
    service.unitName = '#05-02';
    for (const DocType of ['pdf', 'png', 'jpeg'])
      await service.viewBookingDocument('P1', { Title: 'Card', DocType, DefaultDocId: 'd&1' });
    await service.viewBookingDocument('P1', { Title: 'Empty', DocType: 'pdf' });
    const Url = service.getPaymentDocumentLink('P1', 'd2.jpg');
    await service.viewDepositDocument('P1', { Title: '', DocType: 'jpg', DefaultDocId: 'p', Url });

    const link = 'view?t=1&propertyId=P1&docId=d%261';
    expect(opened).toEqual([
      `pdf #05-02 ${link}`,
      `img undefined ${link}`,
      `outside ${link}`,
      'img undefined view?t=1&propertyId=P1&paymentDocId=d2.jpg',
    ]);
  });
});
