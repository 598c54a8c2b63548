import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { DashboardPeriod, LeadStatsType } from '#core/constants/dashboard-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { HttpService } from '#core/http/http.service';
import type { SortOption } from '#core/models/filter';
import { type LeadStatsNavState, leadStatsLink } from '#domain/dashboard/dashboard-links';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import type { TeamSummaryReply } from '#domain/dashboard/lead-figures';
import { LeadsDashboardDetailPage } from './leads-dashboard-detail.page';

const BEN = {
  AgentName: 'Ben Tan',
  NewLeads: 4,
  NewLeadTrend: -12,
  TotalLeads: 30,
  TotalLeadsTrend: 20 / 3,
  Appointments: 6,
  AppointmentsTrend: 0,
  AppointmentsConv: 20,
};
const SORTS: SortOption[] = [1, 2].map((Field) => ({
  Name: `By ${Field}`,
  Field,
  Order: 'ASC',
  IsDefault: Field === 2,
}));

describe('LeadsDashboardDetailPage', () => {
  const post = vi.fn();

  function show(state: LeadStatsNavState, reply?: TeamSummaryReply) {
    post.mockReset().mockResolvedValue(reply);
    vi.spyOn(leadStatsLink, 'stateOf').mockReturnValue(state);
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: HttpService, useValue: { postRequestPromise: post } },
        { provide: LoadingService, useValue: { showWhileReading: () => () => undefined } },
      ],
    });
    const dashboard = TestBed.inject(DashboardService);
    vi.spyOn(dashboard, 'getSortOrder').mockResolvedValue(SORTS);
    vi.spyOn(dashboard, 'getPeriodRange').mockResolvedValue([]);
    const page = TestBed.createComponent(LeadsDashboardDetailPage).nativeElement as HTMLElement;
    return (selector: string) =>
      [...page.querySelectorAll(selector)].map((part) =>
        part.textContent.replace(/\s+/g, ' ').trim(),
      );
  }

  const teamSummary = (Value: DashboardPeriod): LeadStatsNavState => ({
    type: LeadStatsType.TEAM_SUMMARY,
    property: { Id: 'P1', Name: 'Harbour One' },
    period: { Text: 'Chosen', Value },
  });

  it.each([
    [undefined, 25, /^#1 Mara Lindqvist : 5 Days txt_Best/],
    [LeadStatsType.ONLINE_RATE, 24, /^#1 Mara Lindqvist : 85% txt_Best/],
  ])('shows the made-up rows of type %s without a request', async (type, count, first) => {
    const texts = show({ type });
    await vi.waitFor(() => expect(texts('li')).toHaveLength(count));
    expect(texts('li')[0]).toMatch(first);
    expect(post).not.toHaveBeenCalled();
  });

  it.each([
    [DashboardPeriod.YTD, ['12%', '6.67%', '0%', '0%']],
    [DashboardPeriod.LIFETIME, []],
  ])('shows the team’s table of period %s, in the default order', async (Period, trends) => {
    const texts = show(teamSummary(Period), { Items: [BEN] });
    await vi.waitFor(() => expect(texts('tbody th')).toEqual(['#1 Ben Tan']));
    expect(texts('td p')).toEqual(['4', '30', '6 (20%)', '0 (0%)']);
    expect(texts('app-trend')).toEqual(trends);
    expect(post.mock.calls).toMatchObject([
      ['LeadsTeamsSummary', { Filter: { Property: ['P1'], Period }, Sort: SORTS[1] }],
    ]);
  });

  it('shows the service’s words for a team without leads', async () => {
    const reply = { Code: '2', Error: { CustomMessage: { Title: 'No leads', Body: 'Add one.' } } };
    const texts = show(teamSummary(DashboardPeriod.YTD), reply);
    await vi.waitFor(() =>
      expect(texts('app-nv-zero-state > *')).toEqual(['No leads', 'Add one.']),
    );
    expect(texts('table')).toEqual([]);
  });
});
