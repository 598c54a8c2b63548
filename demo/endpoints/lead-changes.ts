import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { anyRecord, flag, id, listOf, optional, recordOf } from '../contract/kinds';
import { type Lead, openTasks } from '../records/lead';
import { STAGES } from '../records/lead-lists';
import { agentWith, NO_LEAD, leadsOf, perhaps } from './lead-fields';

/** A message about some leads, which it names by project. `Type` 1 blocks, null asks. */
function objection(
  Code: string,
  Title: string,
  Body: string,
  leads: Lead[],
  Type: 1 | null,
): Reply {
  const projectOf = ({ project }: Lead) => project?.name ?? 'No project';
  const Collection = [...new Set(leads.map(projectOf))].map((Name) => ({
    Name,
    Value: leads.filter((lead) => projectOf(lead) === Name).map(({ name }) => name),
  }));
  const CustomMessages = [{ Title, Body, Type, Collection }];
  return { Code, Message: Body, Error: { Code, Message: Body, CustomMessages } };
}

/** How stage, status or agent are changed. */
interface Change<Row> {
  /** The code of an objection. */
  code: string;
  /** Whether the row names a value that its lead doesn't have. */
  differs(lead: Lead, row: Row): boolean;
  /** What the user has to agree to first, if anything. */
  question?(lead: Lead, row: Row): string | false;
  apply(lead: Lead, row: Row): void;
  done: string;
}

/** Carries out a change unless there is a reason not to. `confirmed` answers questions, but lifts no block. */
function change<Row>(
  rows: [leadId: unknown, row: Row][],
  confirmed: boolean,
  call: Call,
  how: Change<Row>,
): Reply {
  const known = rows.flatMap(([leadId, row]) => {
    const lead = leadsOf(call).find(leadId);
    return lead ? [{ lead, row }] : [];
  });
  if (known.length < rows.length) return NO_LEAD;
  const changing = known.filter(({ lead, row }) => how.differs(lead, row));
  const blocked = changing.map(({ lead }) => lead).filter((lead) => lead.blocked);
  if (blocked[0]?.blocked)
    return objection(how.code, 'This lead is blocked', blocked[0].blocked, blocked, 1);
  const asked = changing.filter(({ lead, row }) => !confirmed && how.question?.(lead, row));
  const question = asked[0] && how.question?.(asked[0].lead, asked[0].row);
  if (question)
    return objection(
      how.code,
      'Please confirm',
      question,
      asked.map(({ lead }) => lead),
      null,
    );
  for (const { lead, row } of changing) {
    how.apply(lead, row);
    lead.updated = Date.now();
  }
  return { Message: changing.length || confirmed ? how.done : '' };
}

const setFavourite = (favourite: boolean) =>
  signedIn({ BuyerId: id, TagId: id }, ({ BuyerId }, call) => {
    const lead = leadsOf(call).find(BuyerId);
    if (lead) lead.favourite = favourite;
    return lead ? {} : NO_LEAD;
  });

/** Moving, reassigning, marking and deleting leads. */
export const leadChanges = {
  UpdateStage: signedIn(
    {
      lstStageUpdateRequest: listOf(recordOf({ BuyerId: id, StageId: perhaps, Remarks: perhaps })),
      Confirm: flag,
      Notes: perhaps,
    },
    ({ lstStageUpdateRequest: rows, Confirm, Notes }, call) =>
      change(
        rows.map((row) => [row.BuyerId, row]),
        Confirm,
        call,
        {
          code: '105',
          differs: (lead, { StageId }) => !!StageId && StageId !== lead.stage,
          question: (_, { StageId }) =>
            STAGES.some(({ Id, RequireNotes }) => Id === StageId && RequireNotes) &&
            'A lost lead leaves the pipeline.',
          apply: (lead, { StageId, Remarks }) =>
            leadsOf(call).move(lead, StageId ?? '', call.session.person, {
              reason: Remarks || undefined,
              remarks: Notes ?? '',
            }),
          done: rows.length > 1 ? 'The leads were moved.' : 'The lead was moved.',
        },
      ),
  ),
  UpdateStatus: signedIn(
    { Leads: listOf(recordOf({ Id: id, StatusId: perhaps })), Confirm: flag },
    ({ Leads, Confirm }, call) =>
      change(
        Leads.map(({ Id, StatusId }) => [Id, StatusId ?? '']),
        Confirm,
        call,
        {
          code: '105',
          differs: (lead, status) => !!status && status !== lead.status,
          apply: (lead, status) => (lead.status = status),
          done: 'The status was changed.',
        },
      ),
  ),
  ReassignBuyer: signedIn(
    { Leads: listOf(anyRecord), Confirm: flag },
    ({ Leads, Confirm }, call) => {
      return change(
        Leads.map((row) => [row['Id'], agentWith(row['AgentId'], call)]),
        Confirm,
        call,
        {
          code: '104',
          differs: (lead, agent) => !!agent && agent !== lead.agent,
          question: (lead) => openTasks(lead).length > 0 && 'Open tasks go to the new agent too.',
          apply: (lead, agent) => {
            if (lead.agent && lead.agent !== agent) (lead.reassignedIn ??= []).push(lead.stage);
            lead.agent = agent;
          },
          done: Leads.length > 1 ? 'The leads were reassigned.' : 'The lead was reassigned.',
        },
      );
    },
  ),
  DeleteLeads: signedIn(
    { Leads: listOf(anyRecord), Confirm: optional(flag) },
    ({ Leads, Confirm }, call) => {
      const leads = Leads.flatMap((row) => leadsOf(call).find(row['Id']) ?? []);
      if (leads.length < Leads.length) return NO_LEAD;
      const booked = leads.filter((lead) => lead.booked);
      if (booked.length)
        return objection('1', 'Not deleted', 'A lead with a booking can’t be deleted.', booked, 1);
      const several = leads.length > 1;
      const title = several ? `Delete ${leads.length} leads?` : 'Delete this lead?';
      if (!Confirm) return objection('101', title, 'Tasks and notes are deleted too.', leads, null);
      leadsOf(call).remove(leads);
      return { Message: several ? 'The leads were deleted.' : 'The lead was deleted.' };
    },
  ),
  AddTag: setFavourite(true),
  RemoveTag: setFavourite(false),
};
