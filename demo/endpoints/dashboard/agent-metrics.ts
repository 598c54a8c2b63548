/*
 * Measures how well agents take up and contact their leads, and answers with one agent's figure or
 * with a team ranking. What differs between the measures sits in two `Metric` records, so
 * `ownFigure` and `teamFigures` work with either. Both rely on `standings`, which narrows the
 * leads by filter and period, groups them by agent and sorts the agents by value. The endpoints at
 * the end pair a metric with one of these two replies.
 */
import { type Call, type Reply, signedIn } from '../../contract/endpoint';
import { oneOf } from '../../contract/kinds';
import { dice } from '../../records/chance';
import type { Lead } from '../../records/lead';
import { type LeadFilter, passes } from '../../records/lead-filter';
import type { Person } from '../../records/people';
import { leadsOf } from '../lead-fields';
import { counted, mean, percent, tagsOf, total, trend } from './counting';
import { agentsIn, filterWith, inOrder, paged, paging, period, sorting } from './fields';
import { isIn, periodOf, type Span } from './periods';

/** A measure of an agent's work, from 0 to 100. */
interface Metric {
  /** When a lead counts. */
  moment: (lead: Lead) => number | undefined;
  /**
   * Never gets an empty list, as `standings` drops agents without leads before it calls this.
   */
  of: (leads: Lead[]) => number;
  /**
   * Turns round three things: the order of the standings, the ratio in a team row's `Value`, and
   * the sign of the change.
   */
  lowerIsBetter?: true;
  text: (value: number) => string;
  summary: (leads: Lead[]) => string;
  tip: string;
  none: string;
}

// The store keeps neither past offers nor the minute of a first call, so each lead gets random ones.
const offersFor = (leads: Lead[]) =>
  total(leads.map(({ id }) => dice(`${id}/offers`).pick([1, 1, 1, 2, 2])));
/**
 * Keyed by the lead's id, as the offers are, so that a lead's figure doesn't depend on who asks or
 * on the other leads in the list.
 */
const minutesToContact = ({ id }: Lead) => dice(`${id}/first contact`).whole(4, 60);

const ACCEPTANCE: Metric = {
  moment: ({ created }) => created,
  // A lead has one or two offers, so the rate lies between 50 and 100. Five leads with 1, 1, 1, 2
  // and 2 offers make 5 of 7, which is 71 %.
  of: (leads) => percent(leads.length, offersFor(leads)),
  text: (value) => `${value} %`,
  summary: (leads) => `You accepted ${leads.length} of ${counted(offersFor(leads), 'lead')}.`,
  tip: 'Check in before ten to be offered the first leads of the day.',
  none: 'No leads were offered in this period.',
};

const FIRST_CONTACT: Metric = {
  // Undefined until the lead is contacted, and `isIn` then leaves the lead out.
  moment: ({ contacted }) => contacted,
  of: (leads) => Math.round(mean(leads.map(minutesToContact))),
  lowerIsBetter: true,
  text: (value) => `${value} min`,
  summary: ({ length }) => `You got in touch with ${counted(length, 'lead')}.`,
  tip: 'Call a new lead at once, while the home is still on their mind.',
  none: 'No leads were contacted in this period.',
};

type MetricFilter = LeadFilter & { Period?: string | number; PageSize?: number };

/** The given agents who have leads that count, best first. */
function standings(metric: Metric, agents: Person[], filter: LeadFilter, span: Span, call: Call) {
  // The filter's `Agent` is emptied because `agents` already says whose leads count. Otherwise a
  // filter for one agent would also empty the rows of the colleagues that `ownFigure` compares
  // with.
  const counting = leadsOf(call).all.filter(
    (lead) => passes(lead, { ...filter, Agent: [] }) && isIn(span, metric.moment(lead)),
  );
  return agents
    .map((person) => ({ person, leads: counting.filter(({ agent }) => agent === person) }))
    .filter(({ leads }) => leads.length)
    .map((standing) => ({ ...standing, value: metric.of(standing.leads) }))
    .sort((a, b) => (metric.lowerIsBetter ? a.value - b.value : b.value - a.value));
}

/** The figure of the user, or of the filter's one agent, beside those of the whole organisation. */
function ownFigure(metric: Metric, filter: MetricFilter, call: Call): Reply {
  const { now, before, versus } = periodOf(filter);
  const agents = agentsIn(call, filter);
  // Ranks the whole organisation whatever agent the filter names, since the best and the average
  // come from here.
  const all = standings(metric, leadsOf(call).agents, filter, now, call);
  // Undefined when the agent has no lead that counts. The reply then has a value of 0, code 2 and
  // the metric's `none` text.
  const own = all.find(({ person }) => person === agents[0]);
  const [earlier] = standings(metric, agents.slice(0, 1), filter, before, call);
  const value = own?.value ?? 0;
  // Needs a figure in both periods, or an agent's first active period would show as a jump of 100
  // %. From 25 to 20 minutes the trend is -20, which the reply turns into 20 as fewer minutes are
  // better.
  const change = own && earlier ? trend(value, earlier.value) : 0;
  const best = all[0]?.value ?? 0;
  // The mean of the agents' values, so an agent with two leads weighs as much as one with fifty.
  const average = Math.round(mean(all.map((standing) => standing.value)));
  return {
    ...(!own && { Code: '2', Message: metric.none }),
    AgentData: { Value: value, DisplayText: metric.text(value) },
    BestValue: best,
    BestDisplayText: metric.text(best),
    AverageValue: average,
    AverageDisplayText: metric.text(average),
    GenericTip: metric.tip,
    // The app shows a rise as good.
    ChangeFromLastPeriod: metric.lowerIsBetter ? -change : change,
    LastPeriod: versus,
    PerformanceTip: own ? metric.summary(own.leads) : '',
  };
}

/** The team's ranking. The user's own row follows a short list that it didn't get into. */
function teamFigures(
  metric: Metric,
  { Filter, Sort }: { Filter: MetricFilter; Sort?: { Field?: string | number } | null },
  call: Call,
): Reply {
  const team = standings(metric, agentsIn(call, Filter), Filter, periodOf(Filter).now, call);
  const best = team[0]?.value;
  // Stops at an empty team and also at a best of 0, which the rows below would divide by.
  if (!best) return { Code: '2', Message: metric.none };
  // Ranks are given before `inOrder` may sort by name, so a row keeps its rank in either order.
  // `Value` is relative to the best: with 20 and 30 minutes the rows get 1 and 0.67.
  const rows = team.map(({ person, value }, place) => ({
    Id: person.agent,
    Rank: place + 1,
    Name: person.name,
    DisplayText: metric.text(value),
    Value: metric.lowerIsBetter ? best / value : value / best,
    Tags: tagsOf(person === call.session.person),
    showBest: true,
  }));
  const ordered = inOrder(rows, Sort, ({ Name }) => Name);
  const page = paged(ordered, Filter);
  // Compares row objects, which works because `inOrder` and `paged` pass on the same ones. With a
  // page of three and the user in fifth place, the reply has four rows, while `Count` stays the
  // size of the team.
  const own = rows.filter((row) => row.Tags.length && !page.includes(row));
  return { AgentPerformances: [...page, ...own], Count: rows.length };
}

const forAgent = { Filter: filterWith(period) };
const forTeam = { Filter: filterWith({ ...period, ...paging }), ...sorting };

/** How many offered leads the agents accept, and how soon they get in touch. */
export const agentMetrics = {
  AverageAcceptanceRate: signedIn(forAgent, ({ Filter }, call) =>
    ownFigure(ACCEPTANCE, Filter, call),
  ),
  AverageAcceptanceRateManager: signedIn(forTeam, (body, call) =>
    teamFigures(ACCEPTANCE, body, call),
  ),
  FirstContactTime: signedIn({ ...forAgent, role: oneOf(2) }, ({ Filter }, call) =>
    ownFigure(FIRST_CONTACT, Filter, call),
  ),
  FirstContactTimeManager: signedIn({ ...forTeam, role: oneOf(1) }, (body, call) =>
    teamFigures(FIRST_CONTACT, body, call),
  ),
};
