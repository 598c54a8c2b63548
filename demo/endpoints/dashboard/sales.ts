import { type Call, type Reply, signedIn } from '../../contract/endpoint';
import { flag, oneOf, optional } from '../../contract/kinds';
import { type Sale, isSale } from '../../records/booking';
import { EMPTY_GUID, type LeadFilter } from '../../records/lead-filter';
import { briefPrice, SINGAPORE } from '../../records/market';
import { lets } from '../../records/project-filters';
import { counted, groupsOf, tagsOf, total, trend } from './counting';
import { filterWith, paged, paging, period, projectsIn } from './fields';
import { barsOf, isIn, periodOf, type Span } from './periods';

/** What sales are compared by. */
interface Measure {
  name: string;
  of: (sales: Sale[]) => number;
  text: (amount: number) => string;
}

/** Projects abroad count in the organisation's own money. */
const valueOf = ({ price, unit }: Sale) => price * unit.project.market.inDollars;

const VALUE: Measure = {
  name: 'Sales value',
  of: (sales) => total(sales.map(valueOf)),
  text: (amount) => (amount ? briefPrice(SINGAPORE, amount) : '0'),
};
const VOLUME: Measure = {
  name: 'Sales volume',
  of: ({ length }) => length,
  text: (amount) => counted(amount, 'unit'),
};
const measureOf = (groupId: string) => (groupId === '1' ? VALUE : VOLUME);

const KEY_FIGURES: Measure[] = [
  VALUE,
  { ...VOLUME, name: 'Units sold', text: String },
  { ...VALUE, name: 'Average price', of: (sales) => VALUE.of(sales) / (sales.length || 1) },
  { ...VALUE, name: 'Highest price', of: (sales) => Math.max(0, ...sales.map(valueOf)) },
];

const NO_SALES = {
  Code: '2',
  CustomMessage: { Title: 'No sales yet', Body: 'Nothing was sold in this period.' },
};

const measured = { Filter: filterWith(period), GroupId: oneOf('1', '2') };
const ranked = {
  ...measured,
  Filter: filterWith({ ...period, ...paging }),
  SingleProjectView: optional(flag),
};

type SalesFilter = LeadFilter & { Period?: string | number; PageSize?: number };

/** The sales of a span that the user may see, in the filter's projects and by its agents. */
function salesIn(call: Call, filter: SalesFilter, span: Span = periodOf(filter).now): Sale[] {
  return call.world.bookings
    .seenBy(call.session, projectsIn(call, filter))
    .filter(isSale)
    .filter(({ dates, agent }) => isIn(span, dates.sold) && lets(filter.Agent, agent?.agent));
}

/** The id and the name of what a sale is credited to; none leaves it out. */
type Credit = (sale: Sale) => [id: string, name: string] | undefined;

const toProject: Credit = ({ unit }) => [unit.project.id, unit.project.name];
const toBlock: Credit = ({ unit }) => [unit.building, unit.buildingName];
const toUnitType: Credit = ({ unit }) => [unit.type.name, unit.type.name];
const toAgent: Credit = ({ agent }) => agent && [agent.agent, agent.name];
const toAgency: Credit = ({ agent, agency }) =>
  agent || !agency ? undefined : [agency.id, agency.name];

/** The rows of a ranking, best first. */
function rowsOf(sales: Sale[], credit: Credit, measure: Measure, { session }: Call) {
  const amounts = groupsOf(sales, (sale) => credit(sale)?.[0])
    .flatMap(([Id, own]) => (Id ? { Id, Name: credit(own[0]!)?.[1], amount: measure.of(own) } : []))
    .sort((a, b) => b.amount - a.amount);
  return amounts.map(({ Id, Name, amount }, place) => ({
    Id,
    Rank: place + 1,
    Name,
    DisplayText: measure.text(amount),
    Value: amount / (amounts[0]?.amount ?? 1),
    Tags: tagsOf(Id === session.person.agent),
  }));
}

/** The agents who sell a filter's projects. They are ranked among all agents, not only those whom the user sees. */
function agentsBySales(filter: SalesFilter, groupId: string, call: Call) {
  const { now } = periodOf(filter);
  const sold = projectsIn(call, filter)
    .flatMap((project) => call.world.bookings.of(project))
    .filter(isSale)
    .filter(({ dates }) => isIn(now, dates.sold));
  return rowsOf(sold, toAgent, measureOf(groupId), call);
}

function rankingReply(SubTitle: string, rows: object[], TotalChartCount: number): Reply {
  if (!TotalChartCount) return { ...NO_SALES, HideSaleValue: false };
  return { ProjectPerformances: rows, TotalChartCount, SubTitle, HideSaleValue: false };
}

function ranking(title: string, credit: Credit, filter: SalesFilter, groupId: string, call: Call) {
  const rows = rowsOf(salesIn(call, filter), credit, measureOf(groupId), call);
  return rankingReply(title, paged(rows, filter), rows.length);
}

const ENDINGS: Record<string, string> = { one: 'st', two: 'nd', few: 'rd' };
const ordinal = (n: number) =>
  `${n}${ENDINGS[new Intl.PluralRules('en', { type: 'ordinal' }).select(n)] ?? 'th'}`;

/** The sales of a period: in sum, over time, and ranked. */
export const sales = {
  GetSaleSummary: signedIn({ Filter: filterWith(period) }, ({ Filter }, call) => {
    const { before, versus } = periodOf(Filter);
    const [now, earlier] = [salesIn(call, Filter), salesIn(call, Filter, before)];
    return {
      ...(!now.length && NO_SALES),
      HideSaleValue: false,
      Sections: KEY_FIGURES.map(({ name, of, text }, place) => ({
        Value: text(of(now)),
        Desc: name,
        DescRemaining: '',
        Trend: trend(of(now), of(earlier)),
        TrendDesc: versus,
        Section: place + 1,
      })),
    };
  }),
  GetSaleRevenue: signedIn(measured, ({ Filter, GroupId }, call) => {
    const [chosen, measure, sold] = [periodOf(Filter), measureOf(GroupId), salesIn(call, Filter)];
    const SubTitle = `${measure.name} by ${chosen.unit}`;
    if (!sold.length) return { ...NO_SALES, SubTitle };
    const bars = barsOf(chosen, sold, ({ dates }) => dates.sold);
    const amounts = bars.map(({ items }) => measure.of(items));
    const inMillions = amounts.map((amount) => Math.round(amount / 100_000) / 10);
    return {
      Labels: bars.map(({ label }) => label),
      SubTitle,
      ...(measure === VALUE
        ? { Values: inMillions, Prefix: SINGAPORE.symbol, Suffix: 'M' }
        : { Values: amounts, Prefix: '', Suffix: '' }),
    };
  }),
  GetTopProjectUnitSold: signedIn(ranked, ({ Filter, GroupId, SingleProjectView }, call) =>
    SingleProjectView
      ? ranking('By block', toBlock, Filter, GroupId, call)
      : ranking('By project', toProject, Filter, GroupId, call),
  ),
  GetTopProjectUnitType: signedIn(ranked, ({ Filter, GroupId }, call) =>
    ranking('By unit type', toUnitType, Filter, GroupId, call),
  ),
  GetTopAgentSales: signedIn(ranked, ({ Filter, GroupId }, call) => {
    const seen = salesIn(call, Filter);
    const agents = agentsBySales(Filter, GroupId, call).filter(({ Id }) =>
      seen.some(({ agent }) => agent?.agent === Id),
    );
    const agencies = rowsOf(seen, toAgency, measureOf(GroupId), call).map((row, place) =>
      place ? row : { ...row, Id: EMPTY_GUID },
    );
    // On a page that is too short for all, the agents leave up to half of it to the agencies.
    const count = agents.length + agencies.length;
    const size = Filter.PageSize && Filter.PageSize > 0 ? Filter.PageSize : count;
    const forAgents = Math.max(size - agencies.length, Math.ceil(size / 2));
    const rows = [...agents.slice(0, forAgents), ...agencies].slice(0, size);
    return rankingReply('By agent', rows, count);
  }),
  GetAgentLeaderboard: signedIn(ranked, ({ Filter, GroupId }, call) => {
    const id = String(Filter.Agent?.[0] ?? call.session.person.agent);
    const rows = agentsBySales(Filter, GroupId, call);
    const Ranking = rows.find(({ Id }) => Id === id)?.Rank ?? 0;
    return {
      Title: call.world.people.all.find(({ agent }) => agent === id)?.name ?? '',
      Ranking,
      RankingText: Ranking ? ordinal(Ranking) : '',
      TotalText: `of ${counted(rows.length, 'agent')}`,
    };
  }),
};
