/*
 * Checks that the dashboard's figures agree with each other and with the lists they summarise,
 * instead of comparing them with stored replies. The tests call the endpoints directly through
 * `ask`, as different users, on one world that they share. The last test books a unit in that
 * world, so a test placed after it would start from changed sales and stock.
 */
import { EventEmitter } from 'node:events';
import { afterAll, describe, expect, it } from 'vitest';
import type * as Leads from '#domain/dashboard/lead-figures';
import type * as Sales from '#domain/dashboard/sales-figures';
import { endpointOf } from '..';
import { faultsOf } from '../../contract/kinds';
import { STEPS } from '../../records/booking';
import { moment } from '../../records/calendar';
import { idOf } from '../../records/chance';
import { EMPTY_GUID } from '../../records/lead-filter';
import { UnitStatus } from '../../records/unit-status';
import { World } from '../../records/world';
import { total } from './counting';

const world = new World(new EventEmitter());
afterAll(() => world.close());

/**
 * Most filters name this one project, so that both sides of a comparison cover the same leads or
 * units.
 */
const Property = [idOf('project', 1)];
const OPEN_STAGES = ['S1', 'S2', 'S3', 'S4', 'S5'];
const personOf = (user: string) => world.people.byName(`${user}@demo.test`);

/**
 * Checks the body against the endpoint's declared fields before it calls `answer`, so a test can't
 * pass with a request that the endpoint's own description rejects. Fields outside the filter, such
 * as `role` or `GroupId`, go in `more`.
 */
function ask<Reply>(user: string, name: string, Filter: object, more = {}): Reply {
  const endpoint = endpointOf(name)!;
  const body = { Filter, ...more };
  expect(faultsOf(endpoint.fields, body)).toEqual([]);
  const organisation = world.organisations.get('DEMO')!;
  const session = { person: personOf(user), organisation, prospect: false };
  return endpoint.answer(body as never, { world, session, bearer: '', language: 0 }) as Reply;
}

/**
 * Throws on a missing list, so an absent field fails the test instead of counting as 0.
 */
const counts = (rows?: { Count?: number }[] | null) => total(rows!.map(({ Count }) => Count!));

/**
 * The lead list's own count for a filter, added up over the lists in its reply. It is the
 * yardstick for the dashboard's lead figures.
 */
function listed(user: string, filter: object): number {
  const listing = { PageIndex: 1, FilterLastUpdate: 0, ViewType: 'List' };
  return counts(ask<{ LeadsLists: [] }>(user, 'LeadList', filter, listing).LeadsLists);
}

// Run for several users, because which leads and agents a reply covers depends on who asks.
describe.each(['ben', 'ann', 'grace'])('the dashboard of %s', (user) => {
  it('counts the leads that the lead list shows', () => {
    const { AgentPipeline } = ask<Leads.TeamPipelineReply>(user, 'TeamActiveLeadsPipeline', {
      Property,
    });
    const whole = ask<Leads.PipelineReply>(user, 'ActiveLeadsPipeline', { Property });
    for (const card of [whole, ...AgentPipeline!]) {
      // The card for the whole pipeline has no `AgentId` and takes an empty `Agent` list. The
      // team's cards, the unassigned one included, pass their id on.
      const filter = { Property, Agent: card.AgentId ? [card.AgentId] : [], Stage: OPEN_STAGES };
      for (const { StageId, Count } of card.PipelineInfo!)
        expect(Count).toBe(listed(user, { ...filter, Stage: [StageId] }));
      // Task 1 and the empty tag are the same filter values that `pipelineOf` uses for its two
      // counts of open leads.
      expect(card.LeadsWithoutUpComingTask).toBe(listed(user, { ...filter, Task: [1] }));
      expect(card.IdleLeads).toBe(listed(user, { ...filter, Tag: [EMPTY_GUID] }));
    }

    const funnel = ask<Leads.FunnelReply>(user, 'LeadFunnel', { Property });
    expect(funnel.CurrentLeads).toBe(listed(user, { Property, Stage: OPEN_STAGES }));
    // The first stage counts the leads that got at least that far, so it must equal the full list,
    // won and lost leads included.
    expect(funnel.ListStageDetails![0]!.TotalLeadsCount).toBe(listed(user, { Property }));
    // By stage or by reason, a lost lead falls into one group, so either way the groups add up to
    // the same total.
    for (const DrillDownBy of [1, 2]) {
      const lost = ask<Leads.LostLeadsReply>(user, 'LostLeadDrillDown', { Property, DrillDownBy });
      expect(counts(lost.LeadFunnelDrillDown)).toBe(whole.TotalLeadsLost);
    }

    const unassigned = ask<Leads.UnassignedLeadsReply>(user, 'UnassignedLeads', {});
    // A fixed number from the world's starting data, the same for the three users. It changes when
    // that data does.
    expect(unassigned.TotalCount).toBe(7);
    for (const { PropId, Count } of unassigned.UnassignedLeads!)
      expect(Count).toBe(listed(user, { Property: [PropId], Agent: [EMPTY_GUID] }));
  });

  // 1, 4 and 9 have their own wording and bars in `periodOf`; 99 is the lifetime.
  it.each([1, 4, 9, 99])('has sums, bars and rankings that agree in period %i', (Period) => {
    const filter = { Property, Period };
    const volume = { GroupId: '2', SingleProjectView: true };
    // This section's value arrives as text, hence the conversion. The bars and the three rankings
    // below must add up to it.
    const sold = Number(
      ask<Sales.SummaryReply>(user, 'GetSaleSummary', filter).Sections![1]!.Value,
    );
    const bars = ask<Sales.RevenueReply>(user, 'GetSaleRevenue', filter, { GroupId: '2' });
    expect(total(bars.Values ?? [])).toBe(sold);
    for (const name of ['GetTopProjectUnitSold', 'GetTopProjectUnitType', 'GetTopAgentSales']) {
      // An absent ranking counts as no rows, which is right only if nothing was sold. `parseInt`
      // reads the number that a display text starts with and ignores the rest.
      const rows = ask<Sales.RankingReply>(user, name, filter, volume).ProjectPerformances ?? [];
      expect(total(rows.map(({ DisplayText }) => parseInt(DisplayText!)))).toBe(sold);
    }

    const summary = ask<Sales.SummaryReply>(user, 'LeadsSummary', filter);
    for (const { Section, Value } of summary.Sections!) {
      const ofSection = <R>(name: string) => ask<R>(user, name, filter, { Section });
      // Online and offline split the section's entries without overlap, so together they make its
      // value. The chart leaves out `All` when there are no entries, which has to match a value of
      // 0.
      const sources = ofSection<Leads.SourcesReply>('LeadsSummarySources');
      expect(counts(sources.Online) + counts(sources.Offline)).toBe(Value);
      expect(counts(ofSection<Leads.SourcesChartReply>('LeadsSummarySourcesChart').All ?? [])).toBe(
        Value,
      );
    }
  });
});

it('lists as many overdue tasks as it counts for the agents, and none on an empty day', () => {
  const overdue = { Completed: -1, PageIndex: 1, PageSize: 3 };
  const agents = ask<Leads.AgentTaskCountReply>('grace', 'AgentTaskCount', overdue);
  expect(agents.Count).toBeGreaterThanOrEqual(6);
  // The page size limits the rows, while `Count` still covers the agents beyond the page.
  expect(agents.AgentTaskDetail).toHaveLength(3);
  for (const { AgentId, TotalTasks } of agents.AgentTaskDetail!) {
    const list = ask<Leads.DashboardTasksReply>('grace', 'TaskList', {
      ...overdue,
      Agent: [AgentId],
    });
    // Holds for agents with more than three tasks too, because the list's `Count` is taken before
    // paging.
    expect(counts(list.TaskLists)).toBe(TotalTasks);
  }
  const Schedule = new Date(moment(300)).toISOString();
  // Key 2 is the suggestion to view leads, which depends on this user having an open lead.
  expect(ask('ben', 'TaskList', { Completed: 0, Schedule })).toMatchObject({
    Code: '2',
    TaskLists: [{ Key: 2 }],
  });
});

it('leaves space for the agencies in a short ranking, and for the user in the team’s', () => {
  const sellers = ask<Sales.RankingReply>(
    'grace',
    'GetTopAgentSales',
    { Property, PageSize: 6 },
    { GroupId: '1' },
  );
  // One reply holds two rankings of three rows, and the rank starts again at 1 where the second
  // begins.
  expect(sellers.ProjectPerformances!.map(({ Rank }) => Rank)).toEqual([1, 2, 3, 1, 2, 3]);
  expect(sellers.ProjectPerformances![3]!.Id).toBe(EMPTY_GUID);
  const team = ask<Leads.TeamMetricReply>(
    'grace',
    'FirstContactTimeManager',
    { PageSize: 3 },
    { role: 1 },
  );
  // The first row is the best one, and its value is the best divided by itself.
  expect(team.AgentPerformances![0]!.Value).toBe(1);
  // The user's row must appear exactly once, whether it is on the page or added after it.
  expect(team.AgentPerformances!.filter(({ Tags }) => Tags!.length)).toHaveLength(1);
});

it('shows a new sale in the inventory and in the sales', () => {
  // Asks both endpoints anew at each call, so the second call shows whether they follow the
  // booking.
  const figures = () => {
    const stock = ask<Sales.InventoryReply>('ben', 'GetInventoryStatus', { Property });
    const sales = ask<Sales.SummaryReply>('ben', 'GetSaleSummary', { Property, Period: 1 });
    const [available] = stock.ListInventoryStatusCharts![0]!.InventoryStatusData!;
    return { available: available!.UnitCount, sold: Number(sales.Sections![1]!.Value) };
  };
  const before = figures();
  const units = world.units.of(world.projects.get(Property[0]!)!);
  const unit = units.find(({ status }) => status === UnitStatus.AVAILABLE)!;
  const agent = personOf('ben');
  // Adds a booking and takes it to the second of the `STEPS`, the point from which the test
  // expects the unit to count as sold.
  world.bookings.take(world.bookings.add(unit, { agent }), STEPS[1]!, agent);
  expect(figures()).toEqual({ available: before.available - 1, sold: before.sold + 1 });
});
