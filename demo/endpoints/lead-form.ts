import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { anyRecord, listOf } from '../contract/kinds';
import { isoDay } from '../records/calendar';
import { FieldKind, leadForm } from '../records/form-fields';
import { type Lead, digitsOf } from '../records/lead';
import { refuse } from './account-rules';
import { sentTime } from './booking-info';
import { agentWith, NO_LEAD, leadsOf } from './lead-fields';

/** The values of a form, by field name. */
export type Form = Record<string, unknown>;

/** A value of a form as a text; empty when there is none. */
export const textIn = (form: Form, name: string): string => {
  const value = form[name];
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
};

/** The fields that a lead has a place of its own for. */
const OWN = 'Name Mobile Email PropertyId SourceId CampaignId AgentId StatusId StageId'.split(' ');

/** A day comes as it is stored, or as "2026-3-5". */
function storedDate(sent: string): string {
  const time = sentTime(sent);
  return time ? `${isoDay(time)}T00:00:00` : sent;
}

/** The other values of the form. Choices and numbers are kept as numbers. */
export function otherFields(form: Form, fields = leadForm): Form {
  const entries = fields.flatMap(({ FieldName, Type }): [string, unknown][] => {
    const value = textIn(form, FieldName);
    if (!value || OWN.includes(FieldName)) return [];
    if (Type === FieldKind.DATE) return [[FieldName, storedDate(value)]];
    const numeric = Type === FieldKind.ONE_CHOICE || Type === FieldKind.NUMBER;
    return [[FieldName, numeric ? Number(value) : value]];
  });
  return Object.fromEntries(entries);
}

/** A lead's other values once a form is saved: those that it doesn't ask for, or doesn't send, stay as they were. */
export function savedFields(before: Form, form: Form, fields = leadForm): Form {
  const isSent = (name: string) =>
    name in form && fields.some(({ FieldName }) => FieldName === name);
  const others = Object.entries(before).filter(([name]) => !isSent(name));
  return { ...Object.fromEntries(others), ...otherFields(form, fields) };
}

/** What a form says about a lead. */
function valuesOf(form: Form, call: Call, before?: Lead): Partial<Lead> {
  const source = Number(textIn(form, 'SourceId')) || undefined;
  const campaign = Number(textIn(form, 'CampaignId')) || undefined;
  const [latest, ...earlier] = before?.enquiries ?? [];
  const enquiry = { source, campaign, time: latest?.time ?? Date.now() };
  return {
    name: textIn(form, 'Name'),
    mobile: textIn(form, 'Mobile'),
    email: textIn(form, 'Email'),
    project: call.world.project(form['PropertyId'], call.session),
    // A new lead without an agent belongs to whoever adds it: the form can't name the portal's user.
    agent: agentWith(form['AgentId'], call) ?? (before ? undefined : call.session.person),
    stage: textIn(form, 'StageId') || (before?.stage ?? 'S1'),
    status: textIn(form, 'StatusId'),
    enquiries: source || campaign || latest ? [enquiry, ...earlier] : [],
    fields: savedFields(before?.fields ?? {}, form),
    updated: Date.now(),
  };
}

/** The question about a phone number that another lead has, unless the form answers it already. */
export function duplicateQuestion(form: Form, call: Call, before?: Lead): Reply | undefined {
  const phone = textIn(form, 'Mobile');
  if (form['Duplicate'] === true || digitsOf(phone) === digitsOf(before?.mobile ?? ''))
    return undefined;
  const [other] = leadsOf(call).withPhone(phone);
  return other && { Code: '100', Message: `${other.name} has this number already. Save anyway?` };
}

const NO_NAME = refuse('A lead needs a name.');

/** Capturing and correcting a lead. */
export const leadForms = {
  AddLeads: signedIn({ Leads: listOf(anyRecord) }, ({ Leads: [form = {}] }, call) => {
    if (!textIn(form, 'Name')) return NO_NAME;
    const question = duplicateQuestion(form, call);
    if (question) return question;
    return { LeadId: leadsOf(call).add(valuesOf(form, call)).id, Message: 'The lead was added.' };
  }),
  UpdateLeads: signedIn({ Leads: listOf(anyRecord) }, ({ Leads: [form = {}] }, call) => {
    const lead = leadsOf(call).find(form['Id']);
    if (!lead) return NO_LEAD;
    if (!textIn(form, 'Name')) return NO_NAME;
    const question = duplicateQuestion(form, call, lead);
    if (question) return question;
    Object.assign(lead, valuesOf(form, call, lead));
    return { Message: 'The lead was saved.' };
  }),
};
