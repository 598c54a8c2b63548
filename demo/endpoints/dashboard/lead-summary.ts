/*
 * Sums up what became of leads in a period: new, contacted, with appointments, and won. Each of
 * these is a `Section` that turns a lead into moments, and `entriesOf` keeps the moments that fall
 * into a span. The totals, the split by source and its chart, and the table of agents are all
 * counted from such entries, which is why their numbers agree. Leads come from `leadsIn`, so a
 * user's figures cover the leads that user may see.
 */
import { type Call, signedIn } from '../../contract/endpoint';
import { oneOf } from '../../contract/kinds';
import { type Lead, TaskType } from '../../records/lead';
import type { LeadFilter } from '../../records/lead-filter';
import { SOURCES } from '../../records/lead-sources';
import { largestGroups, percent, trend } from './counting';
import { agentsIn, filterWith, inOrder, leadsIn, period, sorting } from './fields';
import { barsOf, isIn, periodOf, type Span } from './periods';
import { wonAt } from './pipelines';

/** A figure of the summary: it counts the moments of one kind that fall into the period. */
interface Section {
  title: string;
  /**
   * A list, because one lead can count several times or not at all. An undefined moment is dropped
   * by `entriesOf`.
   */
  moments: (lead: Lead) => (number | undefined)[];
}

const NEW: Section = { title: 'New leads', moments: ({ created }) => [created] };
const CONTACTED: Section = {
  title: 'Contacted',
  moments: ({ contacted }) => [contacted],
};
const APPOINTMENTS: Section = {
  title: 'Appointments',
  // A lead with three appointments gives three moments. They count by their start, whether or not
  // the appointment is done.
  moments: ({ tasks }) =>
    tasks.filter(({ type }) => type === TaskType.APPOINTMENT).map(({ start }) => start),
};
const WON: Section = { title: 'Won', moments: (lead) => [wonAt(lead)] };
/** By their numbers, from 1. */
const SECTIONS = [NEW, CONTACTED, APPOINTMENTS, WON];

const NO_LEADS = { Title: 'No leads yet', Body: 'No lead came in during this period.' };

/** What a section counts in a span, each moment with its lead. */
const entriesOf = ({ moments }: Section, leads: Lead[], span: Span) =>
  leads.flatMap((lead) =>
    moments(lead).flatMap((time) => (time && isIn(span, time) ? { lead, time } : [])),
  );

/**
 * The first enquiry decides the source, so later enquiries from elsewhere don't move a lead. A
 * lead without a known source gives undefined.
 */
const sourceOf = ({ enquiries }: Lead) => SOURCES.find(({ id }) => id === enquiries[0]?.source);

const bySource = { Filter: filterWith(period), Section: oneOf(1, 2, 3, 4) };

/** The leads of a section: all, those from online sources, and the others. */
function sourceGroups(
  call: Call,
  filter: LeadFilter & { Period?: string | number },
  number: number,
) {
  const section = SECTIONS[number - 1] ?? NEW;
  // Entries, not leads: a lead with two appointments in the period is in here twice.
  const All = entriesOf(section, leadsIn(call, filter), periodOf(filter).now);
  const Online = All.filter(({ lead }) => sourceOf(lead)?.online);
  // Finds the rest by comparing entry objects, so the two parts always add up to `All`. Leads of
  // unknown source land in `Offline`.
  return { section, All, Online, Offline: All.filter((entry) => !Online.includes(entry)) };
}

/**
 * Percentages refer to the group that is passed in, so an online source has a larger share among
 * `Online` than among `All`. They are rounded one by one: three equal sources show 33 each.
 */
const sharesOf = (entries: { lead: Lead }[]) =>
  largestGroups(entries, ({ lead }) => sourceOf(lead)?.name ?? 'Not known').map(
    ([Name, { length }], place) => ({
      Name,
      Percentage: percent(length, entries.length),
      Count: length,
      Rank: place + 1,
    }),
  );

/** The outcome of a period's leads: in total, by source, and by agent. */
export const leadSummary = {
  LeadsSummary: signedIn({ Filter: filterWith(period) }, ({ Filter }, call) => {
    const { now, before, versus } = periodOf(Filter);
    // Not limited to the period, since the sections pick out their own moments and `before` needs
    // older leads too.
    const leads = leadsIn(call, Filter);
    const count = (section: Section, span = now) => entriesOf(section, leads, span).length;
    // Sets the contacts of the period against all leads of the filter: 12 contacts with 40 leads
    // show as "(30%)".
    const share = ` (${percent(count(CONTACTED), leads.length)}%)`;
    return {
      ...(!SECTIONS.some((section) => count(section)) && { Code: '2', CustomMessage: NO_LEADS }),
      Sections: SECTIONS.map((section, place) => ({
        Value: count(section),
        Desc: section.title + (section === CONTACTED ? share : ''),
        Trend: trend(count(section), count(section, before)),
        TrendDesc: versus,
        Section: place + 1,
      })),
    };
  }),
  LeadsSummarySources: signedIn(bySource, ({ Filter, Section }, call) => {
    const { All, Online, Offline } = sourceGroups(call, Filter, Section);
    return {
      All: sharesOf(All),
      Online: sharesOf(Online),
      Offline: sharesOf(Offline),
      AllTotal: All.length,
      OnlineTotal: Online.length,
      OfflineTotal: Offline.length,
    };
  }),
  LeadsSummarySourcesChart: signedIn(bySource, ({ Filter, Section }, call) => {
    const { section, All, Online, Offline } = sourceGroups(call, Filter, Section);
    // Returns early, so a period without entries has a message and no row of empty bars.
    if (!All.length) return { Code: '2', CustomMessage: NO_LEADS };
    const bars = barsOf(periodOf(Filter), All, ({ time }) => time);
    // The bars are built once from all entries and then counted for each group. The three charts
    // thus have the same labels, even where a group has nothing in a bar.
    const chartOf = (group: typeof All) =>
      bars.map(({ label, items }) => ({
        GroupName: label,
        Count: items.filter((entry) => group.includes(entry)).length,
      }));
    return {
      All: chartOf(All),
      Online: chartOf(Online),
      Offline: chartOf(Offline),
      CustomMessage: { Title: section.title },
    };
  }),
  LeadsTeamsSummary: signedIn(
    { Filter: filterWith(period), ...sorting },
    ({ Filter, Sort }, call) => {
      const { now, before } = periodOf(Filter);
      const rows = agentsIn(call, Filter).map(({ agent, name }) => {
        // Replaces the filter's agents with this one, and keeps its other conditions.
        const leads = leadsIn(call, { ...Filter, Agent: [agent] });
        const count = (section: Section, span = now) => entriesOf(section, leads, span).length;
        const trendOf = (section: Section) => trend(count(section), count(section, before));
        // The total's trend compares it with the total without the period's new leads: 25 leads of
        // which 5 are new give 5 of 20, a rise of 25 %.
        return {
          AgentName: name,
          NewLeads: count(NEW),
          NewLeadTrend: trendOf(NEW),
          TotalLeads: leads.length,
          TotalLeadsTrend: trend(leads.length, leads.length - count(NEW)),
          Appointments: count(APPOINTMENTS),
          AppointmentsTrend: trendOf(APPOINTMENTS),
          AppointmentsConv: percent(count(APPOINTMENTS), leads.length),
          Completed: count(WON),
          CompletedTrend: trendOf(WON),
          CompletedConv: percent(count(WON), leads.length),
        };
      });
      // Agents without leads are left out, and the most new leads come first. That order stays
      // unless the request asks for names.
      const active = rows.filter((row) => row.TotalLeads).sort((a, b) => b.NewLeads - a.NewLeads);
      if (!active.length) return { Code: '2', Error: { Code: '2', CustomMessage: NO_LEADS } };
      return { Items: inOrder(active, Sort, (row) => row.AgentName) };
    },
  ),
};
