import type { Call } from '../contract/endpoint';
import { dayAndTime } from '../records/calendar';
import { type Lead, isIdle, isOverdue, openTasks } from '../records/lead';
import { CAMPAIGNS, SOURCES, nameIn } from '../records/lead-sources';
import { documentRecord } from './ballot-record';
import { leadsOf } from './lead-fields';
import { dueOf, typeOf } from './task-record';

function assignment({ agent }: Lead, { session }: Call) {
  if (!agent) return { AssignmentCode: 0, AssignmentText: 'Unassigned' };
  return agent === session.person
    ? { AssignmentCode: 1, AssignmentText: 'Assigned to you' }
    : { AssignmentCode: 2, AssignmentText: `Assigned to ${agent.name}` };
}

function nextActivity(lead: Lead) {
  const [task] = openTasks(lead);
  if (!task) return null;
  const { DueLabel, TaskDate, TaskScheduledTime } = dueOf(task);
  return {
    Title: task.title,
    Notes: `${DueLabel || TaskDate}, ${TaskScheduledTime}`,
    ScheduleIcon: typeOf(task.type).TaskIcon,
    DueIcon: isOverdue(task) ? 'owicon-warning' : 'owicon-clock',
  };
}

/** A lead as the lists show it. */
export const leadRecord = (lead: Lead, call: Call) => ({
  Id: lead.id,
  Name: lead.name,
  Mobile: lead.mobile,
  Email: lead.email,
  StageId: lead.stage,
  StatusId: lead.status || null,
  AgentId: lead.agent?.agent ?? null,
  AgentName: lead.agent?.name ?? '',
  ...assignment(lead, call),
  PropertyId: lead.project?.id ?? null,
  PropertyName: lead.project?.name ?? '',
  SubPropertyName: '',
  PropertyCount: leadsOf(call).recordsOf(lead).length - 1,
  leadQualificationStatus: lead.qualification,
  Tags: lead.favourite ? [{ Id: 'F1', Name: 'Favourite' }] : [],
  Idle: isIdle(lead),
  LastActivity: {
    Notes: lead.contacted ? `Last contact ${dayAndTime(lead.contacted)}` : 'Not contacted yet',
  },
  NextActivity: nextActivity(lead),
  BlockedLeadMessage: lead.blocked ?? '',
});

/** A lead with the values of its form, its origin and the same person's other leads. */
export function leadDetailRecord(lead: Lead, call: Call) {
  const { source, campaign } = lead.enquiries[0] ?? {};
  return {
    ...lead.fields,
    ...leadRecord(lead, call),
    SourceId: source ?? null,
    CampaignId: campaign ?? null,
    Sources: source ? [nameIn(SOURCES, source)] : null,
    Campaigns: campaign ? [nameIn(CAMPAIGNS, campaign)] : null,
    ShowSourceCampaignDetails: lead.enquiries.length > 1,
    OtherLeadProperties: leadsOf(call)
      .recordsOf(lead)
      .map(({ id, project, stage, status }) => ({
        BuyerId: id,
        PropertyId: project?.id ?? null,
        PropertyName: project?.name ?? '',
        StageId: stage,
        StatusId: status || null,
        Selected: false,
      })),
    UnitInterestCount: call.world.interestsOf(call.session.organisation).ofLead(lead.id).length,
    LeadDocuments: (lead.documents ?? []).map(documentRecord),
  };
}
