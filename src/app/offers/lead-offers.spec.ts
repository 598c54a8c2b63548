import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { LeadOfferAction } from '#core/constants/lead-codes';
import { CommunicationService } from '#core/events/communication.service';
import { GlobalService } from '#core/state/global.service';
import { LeadQueue, type OfferedLeadsReply } from '#domain/leads/lead-queue';
import { leadOfferNotice } from './lead-offer-notice';
import { LeadOffers } from './lead-offers';

const buyers = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ Id: i, Name: `Buyer ${i}`, PropertyName: 'Quay' }));
const offered: OfferedLeadsReply = { Code: '0', OfferedBuyer: buyers(2), TimeLeft: 2 };
const assigned: OfferedLeadsReply = {
  Code: '0',
  RecentAssignedBuyers: [{}],
  CustomMessage: { Title: 'New lead', Body: 'Iris' },
};

describe('leadOfferNotice', () => {
  it.each<[string, OfferedLeadsReply, object | undefined]>([
    ['an offer', offered, { Title: 'Buyer 0', Body: 'Quay', BuyerId: 0, Count: 2, TimeLeft: 2 }],
    ['an offer without time', { ...offered, TimeLeft: 0 }, undefined],
    ['an assigned lead', assigned, { Title: 'New lead', Body: 'Iris', Count: 1 }],
    ['no assigned lead', { ...offered, ...assigned, RecentAssignedBuyers: [] }, undefined],
    ['no lead', { OfferedBuyer: [], TimeLeft: 5 }, undefined],
  ])('%s', (_, reply, notice) => expect(leadOfferNotice(reply)).toEqual(notice));
});

describe('LeadOffers', () => {
  let offers: LeadOffers;
  let events: CommunicationService;
  let answers: ((reply: OfferedLeadsReply | Promise<never>) => void)[];
  const navigateForward = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    navigateForward.mockClear();
    answers = [];
    const getOfferedLeads = () => new Promise((resolve) => answers.push(resolve));
    TestBed.configureTestingModule({
      providers: [
        { provide: LeadQueue, useValue: { getOfferedLeads } },
        { provide: NavController, useValue: { navigateForward } },
      ],
    });
    offers = TestBed.inject(LeadOffers);
    events = TestBed.inject(CommunicationService);
    TestBed.inject(GlobalService).orgSettings = { ShowCRM: true, LeadAllocation: true };
  });
  afterEach(() => vi.useRealTimers());

  async function read(reply: OfferedLeadsReply): Promise<void> {
    const done = offers.getOfferedLeads();
    answers.pop()?.(reply);
    await done;
  }

  it('counts down, here and in the lead list, and ends by itself', async () => {
    await read(offered);
    expect(events.getLeadOffered()).toMatchObject({ Title: 'Buyer 0' });
    vi.advanceTimersByTime(1000);
    expect(offers.timeLeftDisplay()).toBe('00:01:59');
    vi.advanceTimersByTime(2 * 60_000);
    expect(offers.notificationData()).toBeUndefined();
    expect(events.getLeadOffered()).toBeNull();
  });

  it('keeps a running offer until there is a reply, and ends it when that has none', async () => {
    await read(offered);
    void offers.getOfferedLeads();
    answers.pop()!(Promise.reject(new Error('no reply')));
    await vi.advanceTimersByTimeAsync(60_000);
    expect(offers.notificationData()).toMatchObject({ Title: 'Buyer 0' });
    answers.pop()!({ Code: '0' });
    await vi.advanceTimersByTimeAsync(0);
    expect(offers.notificationData()).toBeUndefined();
    expect(events.getLeadOffered()).toBeNull();
  });

  it('shows what was asked for last, whichever reply is last', async () => {
    const first = offers.getOfferedLeads();
    const second = offers.getOfferedLeads();
    answers[1]!(assigned);
    answers[0]!(offered);
    await Promise.all([first, second]);
    expect(offers.notificationData()).toMatchObject({ Title: 'New lead' });
  });

  it('brings no rejected offer back', async () => {
    const reading = offers.getOfferedLeads();
    offers.answered(LeadOfferAction.REJECT);
    answers[0]!(offered);
    await reading;
    expect(offers.notificationData()).toBeUndefined();
  });

  it('opens the lead list with the agent’s own new leads, or with the offer', async () => {
    const globals = TestBed.inject(GlobalService);
    globals.UserProfile = { Id: 7, FullName: 'Ben' };
    globals.CrmStageSettings = [{ Id: 'new', Name: 'new', OrderNo: 1, TerminalStatus: 0 }];
    await read(assigned);
    offers.gotoLeadsListing();
    await read(offered);
    offers.gotoLeadsListing();
    expect(navigateForward.mock.calls.map((call) => call[1].state?.page.state as unknown)).toEqual([
      { agent: [7], stage: ['new'] },
      undefined,
    ]);
  });

  it.each([{ LeadAllocation: false }, { ShowCRM: false }])('asks nothing with %j', (off) => {
    const globals = TestBed.inject(GlobalService);
    globals.orgSettings = { ...globals.orgSettings, ...off };
    void offers.getOfferedLeads();
    expect(answers).toHaveLength(0);
  });
});
