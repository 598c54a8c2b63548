import { TestBed } from '@angular/core/testing';
import { ShareKind } from '#core/constants/share-codes';
import { TaskType } from '#core/constants/task-codes';
import { LeadContacts } from '#core/contacts/lead-contacts';
import { NotificationService, type WarningContent } from '#core/feedback/notification.service';
import { emailLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Contacts } from '#core/platform/contacts';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { ShareSheet } from '#core/platform/share-sheet';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { RestrictedFiles } from './restricted-files';
import { Sharing } from './sharing';

type Kind = 'ios' | 'android' | 'phone' | 'desktop';

/** A device that records its calls, with an organisation in Singapore. */
function simulate(kind: Kind, addressBook: string[] = []) {
  const calls: unknown[] = [];
  const record =
    (name: string) =>
    (...values: unknown[]) => {
      calls.push([name, ...values]);
      return Promise.resolve();
    };
  const isNativeApp = kind === 'ios' || kind === 'android';
  TestBed.configureTestingModule({
    providers: [
      {
        provide: Device,
        useValue: {
          isNativeApp,
          isIOS: kind === 'ios',
          isAndroid: kind === 'android',
          isMobileWeb: kind === 'phone',
        },
      },
      {
        provide: LinkOpener,
        useValue: { follow: record('follow'), handOver: record('hand over') },
      },
      { provide: ShareSheet, useValue: { open: record('share') } },
      {
        provide: Contacts,
        useValue: {
          requestAccess: () => Promise.resolve(true),
          phoneNumbers: () => Promise.resolve(addressBook),
          save: record('save contact'),
        },
      },
      {
        provide: GlobalService,
        useValue: {
          orgSettings: { CountryCodes: '[{"value":"65","text":"Singapore"}]' },
          isWhatsAppApplicable: () => true,
          isLineShareApplicable: () => false,
        },
      },
      { provide: TranslationService, useValue: { translate: (key: string) => key } },
      { provide: PageNavigator, useValue: { open: record('go') } },
    ],
  });
  return { calls, sharing: TestBed.inject(Sharing) };
}

describe('Sharing', () => {
  it.each<[Kind, string, string]>([
    ['ios', 'follow', 'https://api.whatsapp.com/send?phone=&text=A%26B%20C'],
    ['android', 'hand over', 'whatsapp://send?phone=&text=A%26B%20C'],
    ['phone', 'hand over', 'https://api.whatsapp.com/send?text=A%26B%20C'],
    ['desktop', 'hand over', 'https://web.whatsapp.com/send?text=A%26B%20C'],
  ])('shares a text by WhatsApp: %s', (kind, way, link) => {
    const { sharing, calls } = simulate(kind);
    sharing.share(ShareKind.WhatsApp, 'A&B C');
    expect(calls).toEqual([[way, link]]);
  });

  it.each<[Kind, string, string | undefined, string]>([
    ['ios', '+65 9123 4567', undefined, 'https://api.whatsapp.com/send?phone=6591234567'],
    ['android', '91234567', 'Hi & bye', 'whatsapp://send?phone=6591234567&text=Hi%20%26%20bye'],
    ['desktop', '+6591234567', 'Hi', 'https://api.whatsapp.com/send?phone=6591234567&text=Hi'],
    ['ios', '+60 0123456789', undefined, 'https://api.whatsapp.com/send?phone=60123456789'],
  ])('opens a WhatsApp chat: %s, %s', (kind, number, WhatsappText, link) => {
    const { sharing, calls } = simulate(kind);
    sharing.act(TaskType.WhatsApp, number, { WhatsappText });
    expect(calls).toEqual([[kind === 'ios' ? 'follow' : 'hand over', link]]);
  });

  it.each([
    ['+65 91234567', 'tel:+65 91234567'],
    ['+60 0123456789', 'tel:+60 123456789'],
    ['995', 'tel:995'],
    ['0060 012-345 6789', 'tel:+60 123456789'],
  ])('calls %s by %s', (number, link) => {
    const { sharing, calls } = simulate('ios');
    sharing.act(TaskType.Phone, number);
    expect(calls).toEqual([['follow', link]]);
  });

  it('offers the device its own sheet for media, and everybody else the services that are switched on', () => {
    const kinds = (forMedia: boolean, sharing: Sharing) =>
      sharing.options(forMedia).map(({ value }) => value);
    const { sharing } = simulate('android');
    expect(kinds(true, sharing)).toEqual([ShareKind.NativeSharing]);
    TestBed.resetTestingModule();
    expect(kinds(true, simulate('phone').sharing)).toEqual([ShareKind.Email, ShareKind.WhatsApp]);
  });

  it('leaves the message out when iOS shares a file', async () => {
    const { sharing, calls } = simulate('ios');
    await sharing.openSheet('Plan', 'file:///plan.pdf');
    await sharing.openSheet('Plan');
    expect(calls).toEqual([
      ['share', { message: undefined, files: ['file:///plan.pdf'] }],
      ['share', { message: 'Plan', files: undefined }],
    ]);
  });

  it('writes e-mails in the app, where the fields of the caller win', () => {
    const { sharing, calls } = simulate('desktop');
    sharing.share(ShareKind.Email, '12', { propertyId: '13', body: 'Hi' });
    expect(calls).toEqual([['go', emailLink, { propertyId: '13', body: 'Hi' }]]);
  });
});

describe('LeadContacts', () => {
  it('saves a number once', async () => {
    const { calls } = simulate('android', ['+65 91234567']);
    const contacts = TestBed.inject(LeadContacts);
    expect(await contacts.create('Mei', '91234567')).toBe(-1);
    expect(calls).toEqual([]);
    expect(await contacts.create('Mei', '81234567')).toBe(true);
    expect(await contacts.create('Lim', '+60 0123456789')).toBe(true);
    expect(calls).toEqual([
      ['save contact', 'Mei', '+65 81234567'],
      ['save contact', 'Lim', '+60 123456789'],
    ]);
  });
});

describe('RestrictedFiles', () => {
  const open = { Title: 'Brochure' };
  const closed = { Title: 'Price list', RestrictShare: true };

  /** The alerts that show; the user answers warnings with OK. */
  function prepare() {
    const alerts: unknown[] = [];
    const notifications = {
      showWarning: ({ Footer }: WarningContent, _: string, onOk?: () => void) => {
        alerts.push(Footer);
        onOk?.();
      },
      showDeleteError: () => alerts.push('nothing to share'),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: NotificationService, useValue: notifications },
        { provide: TranslationService, useValue: { translate: (key: string) => key } },
      ],
    });
    return { files: TestBed.inject(RestrictedFiles), alerts };
  }

  it.each([
    [[open], [open], []],
    [[closed, open, closed], [open], ['1. Price list\n2. Price list']],
    [[closed], undefined, ['nothing to share']],
  ])('shares only what may leave the app', async (given, shared, warnings) => {
    const { files, alerts } = prepare();
    let result: unknown;
    await files.filter(given, (free) => (result = free));
    expect(result).toEqual(shared);
    expect(alerts).toEqual(warnings);
  });
});
