/*
 * Shows where leads stand: waiting for an agent, spread over the open stages, on their way through
 * the funnel, or lost. The figures come from a lead's current stage and its recorded moves; for a
 * lost lead, `lastStage` looks up the stage it was lost from. Endpoints fetch leads with `leadsIn`
 * and pass them to `pipelineOf`, `funnelStages` or `largestGroups`, so they count the same leads
 * as the lead list.
 */
import { signedIn } from '../../contract/endpoint';
import { oneOf } from '../../contract/kinds';
import { type Lead, isOpen } from '../../records/lead';
import { EMPTY_GUID, passes } from '../../records/lead-filter';
import { LOST_REASONS, STAGES } from '../../records/lead-lists';
import { lets } from '../../records/project-filters';
import { counted, largestGroups, mean, percent } from './counting';
import { agentsIn, filterWith, inOrder, leadsIn, paged, paging, sorting } from './fields';
import { DAY } from './periods';

/**
 * The stages of the pipeline cards; won and lost leads have left the pipeline.
 */
const OPEN_STAGES = STAGES.filter(({ IsTerminal }) => !IsTerminal);
const [WON, LOST] = ['S6', 'S7'];
/** From the first contact to the sale. */
const FUNNEL = STAGES.filter(({ Id }) => Id !== LOST);

const inStage = (leads: Lead[], id: string) => leads.filter(({ stage }) => stage === id);

/** When a lead was won; none for any other. */
export const wonAt = ({ stage, moves, updated }: Lead): number | undefined =>
  stage === WON ? (moves.at(-1)?.time ?? updated) : undefined;

/** The stage that a lead is in, or was in when it was lost. */
const lastStage = ({ stage, moves }: Lead) =>
  stage === LOST ? (moves.at(-1)?.from ?? FUNNEL[0]?.Id) : stage;

/**
 * For a lost lead this names the stage before the loss, which is what the drill-down groups by.
 */
const stageName = (lead: Lead) => STAGES.find(({ Id }) => Id === lastStage(lead))?.Name ?? '';
const reasonName = ({ lost }: Lead) =>
  LOST_REASONS.find(({ Id }) => Id === lost?.reason)?.Name ?? 'No reason given';

/** How many days each stay of a lead in a stage lasted until it moved on. */
const staysIn = (stage: string, { moves, created }: Lead) =>
  moves.flatMap(({ from, time }, i) =>
    from === stage ? (time - (moves[i - 1]?.time ?? created)) / DAY : [],
  );

/**
 * The two counts of open leads use the lead list's own filter values through `passes`. Counting
 * them in another way could make a card differ from the list it stands for.
 */
function pipelineOf(leads: Lead[]) {
  const open = leads.filter(isOpen);
  return {
    PipelineInfo: OPEN_STAGES.map(({ Id, Name }) => ({
      Stage: Name,
      StageId: Id,
      Count: inStage(leads, Id).length,
    })),
    LeadsWithoutUpComingTask: open.filter((lead) => passes(lead, { Task: [1] })).length,
    IdleLeads: open.filter((lead) => passes(lead, { Tag: [EMPTY_GUID] })).length,
    TotalLeadsLost: inStage(leads, LOST).length,
  };
}

function funnelStages(leads: Lead[]) {
  // A lost lead keeps the place it had reached. A stage outside the funnel would give -1 and count
  // for no stage.
  const placeOf = (lead: Lead) => FUNNEL.findIndex(({ Id }) => Id === lastStage(lead));
  // Counts leads at a place or beyond it. With one lead in the first stage, one in the third and
  // one lost from the second, the first three places give 3, 2 and 1.
  const reached = (place: number) => leads.filter((lead) => placeOf(lead) >= place).length;
  return FUNNEL.map(({ Id, Name }, place) => {
    const active = inStage(leads, Id).length;
    const lost = inStage(leads, LOST).filter((lead) => lastStage(lead) === Id).length;
    const reassigned = leads.filter(({ reassignedIn }) => reassignedIn?.includes(Id)).length;
    // Averages finished stays, not leads. A lead created on day 0 that moves on at day 2 and again
    // at day 5 adds 2 days to its first stage and 3 to its second. The stay it is in now has no
    // end and isn't counted.
    const days = Math.round(mean(leads.flatMap((lead) => staysIn(Id, lead))));
    // Progress compares a stage with the one before: 30 leads after 40 make 75 %. For the first
    // stage, `reached(-1)` takes in all leads, so it shows 100 % unless there are none.
    return {
      StageId: Id,
      StageName: Name,
      TotalLeadsCount: reached(place),
      ActiveLeadsCount: Id === WON ? 0 : active,
      TotalLeads: counted(reached(place), 'lead'),
      ActiveLeads: Id === WON ? '' : `${active} active`,
      ProgressionPercentageOfLeads: `${percent(reached(place), reached(place - 1))}% moved on`,
      AverageOfLeads: counted(days, 'day'),
      LostLeads: `${lost} lost`,
      LeadsReassignedLeads: `${reassigned} reassigned`,
    };
  });
}

/** Where the leads are: without an agent, in the pipeline, in the funnel, or lost. */
export const pipelines = {
  UnassignedLeads: signedIn({ Filter: filterWith(paging) }, ({ Filter }, call) => {
    // Overrides any agents in the filter. Leads without a project are left out here, so that
    // `TotalCount` is the sum of the projects' counts.
    const leads = leadsIn(call, { ...Filter, Agent: [EMPTY_GUID] }).filter(
      ({ project }) => project,
    );
    const projects = largestGroups(leads, ({ project }) => project);
    const CustomMessage = { Title: 'All leads are assigned', Body: 'Every lead has an agent.' };
    return {
      UnassignedLeads: paged(projects, Filter).map(([project, { length }]) => ({
        PropId: project?.id,
        PropName: project?.name,
        Count: length,
      })),
      TotalCount: leads.length,
      ...(!leads.length && { Error: { CustomMessage } }),
    };
  }),
  ActiveLeadsPipeline: signedIn({ Filter: filterWith({}) }, ({ Filter }, call) =>
    pipelineOf(leadsIn(call, Filter)),
  ),
  TeamActiveLeadsPipeline: signedIn(
    { Filter: filterWith(paging), ...sorting },
    ({ Filter, Sort }, call) => {
      // Puts one id in place of the filter's agents; the empty id stands for leads without an
      // agent.
      const leadsOf = (id: string) => leadsIn(call, { ...Filter, Agent: [id] });
      const card = (AgentId: string, Title: string, IsOnline: boolean) => ({
        AgentId,
        Title,
        IsOnline,
        ...pipelineOf(leadsOf(AgentId)),
      });
      // Sorts the whole team by open leads before paging, so the first page has the busiest
      // agents.
      const busiest = agentsIn(call, Filter)
        .map((person) => ({ ...person, open: leadsOf(person.agent).filter(isOpen).length }))
        .sort((a, b) => b.open - a.open);
      const agents = inOrder(busiest, Sort, ({ name }) => name);
      // The unassigned card comes on top of the page size and on the first page alone: with a size
      // of 3, page one can have 4 cards and page two at most 3.
      const hasUnassigned = (Filter.PageIndex ?? 1) === 1 && lets(Filter.Agent, EMPTY_GUID);
      return {
        AgentPipeline: [
          ...(hasUnassigned ? [card(EMPTY_GUID, 'Unassigned', false)] : []),
          ...paged(agents, Filter).map(({ agent, name, online }) => card(agent, name, online)),
        ],
      };
    },
  ),
  LeadFunnel: signedIn({ Filter: filterWith({}) }, ({ Filter }, call) => {
    const leads = leadsIn(call, Filter);
    const share = ({ length }: Lead[]) => `${length} (${percent(length, leads.length)}%)`;
    const won = inStage(leads, WON);
    // Measures from creation to the win. The fallback to `created` would add 0 days for a lead
    // without a winning moment.
    const daysToWin = won.map((lead) => ((wonAt(lead) ?? lead.created) - lead.created) / DAY);
    // The average is rounded up, so 2.1 days become 3, and no won leads give 0.
    return {
      ListStageDetails: funnelStages(leads),
      AvgTimeSpent: Math.ceil(mean(daysToWin)),
      LeadsConverted: share(won),
      CurrentLeads: leads.filter(isOpen).length,
      TotalLeadsLost: share(inStage(leads, LOST)),
    };
  }),
  LostLeadDrillDown: signedIn(
    { Filter: filterWith({ DrillDownBy: oneOf(1, 2) }) },
    ({ Filter }, call) => {
      const lost = inStage(leadsIn(call, Filter), LOST);
      // Both directions use the same two name functions, swapped: 1 groups by stage with the
      // reasons inside, and 2 groups by reason with the stages inside.
      const [parentOf, childOf] =
        Filter.DrillDownBy === 1 ? [stageName, reasonName] : [reasonName, stageName];
      // A parent's percentage is its share of all lost leads in the filter; the details beneath it
      // have just a count.
      return {
        LeadFunnelDrillDown: largestGroups(lost, parentOf).map(([ParentDetail, leads]) => ({
          ParentDetail,
          Percentage: percent(leads.length, lost.length),
          Count: leads.length,
          CountText: counted(leads.length, 'lead'),
          ChildDetails: largestGroups(leads, childOf).map(([ChildDetail, { length }]) => ({
            ChildDetail,
            CountText: counted(length, 'lead'),
          })),
        })),
      };
    },
  ),
};
