import { type Call, signedIn } from '../contract/endpoint';
import {
  choice,
  id,
  listOf,
  nullable,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import { longDay } from '../records/calendar';
import { type Lead, groupOf, isOpen } from '../records/lead';
import { type LeadFilter, isFoundBy, passes, sorted } from '../records/lead-filter';
import { STAGES } from '../records/lead-lists';
import { CAMPAIGNS, SOURCES, nameIn } from '../records/lead-sources';
import { NO_LEAD, leadFilter, leadsOf, pageOf, perhaps } from './lead-fields';
import { leadDetailRecord, leadRecord } from './lead-record';

const listing = {
  PageIndex: number,
  Sort: optional(nullable(recordOf({ Field: optional(choice), Order: optional(text) }))),
  ViewType: oneOf('List'),
};

/** The leads that the user sees through a filter, in the chosen order. */
const found = (call: Call, filter: LeadFilter, sort: Parameters<typeof sorted>[1]) =>
  sorted(
    leadsOf(call)
      .seenBy(call.session.person)
      .filter((lead) => passes(lead, filter)),
    sort,
  );

const group = (leads: Lead[], page: number, call: Call, pageSize?: number) => ({
  Count: leads.length,
  Leads: pageOf(leads, page, pageSize).map((lead) => leadRecord(lead, call)),
});

const escaped = (plain: string) => plain.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Ready-made messages to a lead; their lines are separated by `<br>`. */
function templates({ name, project }: Lead) {
  const hello = `Hi ${escaped(name.split(' ')[0] ?? '')},`;
  const home = escaped(project?.name ?? 'our homes');
  return Object.entries({
    Welcome: [hello, `thank you for asking about ${home}.`],
    Viewing: [hello, 'would Saturday at 11 suit you for a viewing?'],
    'Way to the gallery': [
      hello,
      'take exit B,',
      'turn left,',
      'cross the square,',
      'pass the fountain,',
      'and ring at the garden gate.',
    ],
    'Payment steps': [
      `${hello} you pay 5 % when you book a home at ${home} and 15 % when you sign. The rest falls due step by step as the building rises, and the last 15 % a year after you get your keys.`,
    ],
    'Questions & answers': [hello, 'our Q&amp;A on <b>loans</b> &lt; 80 % is ready.'],
    'Thank you': [hello, 'thank you for your visit today.'],
  }).map(([TemplateName, lines]) => ({ TemplateName, TemplateBody: lines.join('<br>') }));
}

/** Reading leads: the list, the pipeline, the search and one lead. */
export const leads = {
  LeadList: signedIn(
    { ...listing, FilterLastUpdate: number, Filter: recordOf(leadFilter) },
    ({ Filter, Sort, PageIndex }, call) => {
      const all = found(call, Filter, Sort);
      return {
        LeadsLists: ['New', 'Ongoing', 'Completed'].map((Title, place) => ({
          Title,
          ...group(
            all.filter((lead) => groupOf(lead) === place),
            PageIndex,
            call,
          ),
        })),
      };
    },
  ),
  leadpipeline: signedIn(
    {
      ...listing,
      FilterLastUpdate: number,
      Filter: recordOf({ ...leadFilter, stage: optional(listOf(id)) }),
    },
    ({ Filter, Sort, PageIndex }, call) => {
      const all = found(call, Filter, Sort);
      return {
        LeadsLists: STAGES.map(({ Id, Name }) => {
          const leads = all.filter(({ stage }) => stage === Id);
          // The board asks for no further pages.
          const { Count, Leads } = group(leads, PageIndex, call, all.length);
          // Its cards show neither of these.
          const cards = Leads.map((lead) => ({ ...lead, StageId: undefined, AgentId: undefined }));
          return { Key: Id, Title: Name, Count, Leads: cards };
        }),
      };
    },
  ),
  SearchLeads: signedIn(
    { ...listing, Filter: recordOf({ ...leadFilter, BuyerNameEmailMobile: text }) },
    ({ Filter, Sort, PageIndex }, call) => {
      const all = found(call, Filter, Sort);
      const hits = all.filter((lead) => isFoundBy(lead, Filter.BuyerNameEmailMobile));
      return { LeadsLists: [group(hits, PageIndex, call)] };
    },
  ),
  LeadDetail: signedIn({ BuyerId: id }, ({ BuyerId }, call) => {
    const lead = leadsOf(call).find(BuyerId);
    return lead ? leadDetailRecord(lead, call) : NO_LEAD;
  }),
  ReassignAgentList: signedIn({}, (_, call) => {
    const { agents, all } = leadsOf(call);
    return {
      AgentLists: agents.map((person, n) => ({
        Id: person.agent,
        FullName: person.name,
        IsOnline: person.online,
        ActiveLeadCount: all.filter((lead) => lead.agent === person && isOpen(lead)).length,
        AvgFirstContactTime: `${5 + ((n * 7) % 40)}m`,
      })),
    };
  }),
  GetLeadSourceCamapingList: signedIn({ BuyerId: id, ProjectId: perhaps }, ({ BuyerId }, call) => {
    const lead = leadsOf(call).find(BuyerId);
    if (!lead) return NO_LEAD;
    return {
      SourceCampaign: lead.enquiries.map(({ source, campaign, time }) => ({
        SourceName: nameIn(SOURCES, source),
        CampaignName: nameIn(CAMPAIGNS, campaign),
        CreatedDateText: longDay(time),
      })),
    };
  }),
  GetWhatsappTemplates: signedIn({ BuyerId: id }, ({ BuyerId }, call) => {
    const lead = leadsOf(call).find(BuyerId);
    if (!lead) return NO_LEAD;
    return { WhatsAppTemplates: lead.enquiries.length ? templates(lead) : [] };
  }),
};
