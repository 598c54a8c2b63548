import { type Call, type Reply, signedIn, upload } from '../contract/endpoint';
import {
  type BodyOf,
  anyRecord,
  file,
  id,
  listOf,
  nullable,
  oneOf,
  optional,
} from '../contract/kinds';
import { isoTime } from '../records/calendar';
import { interestForm, leadForm } from '../records/form-fields';
import type { Interest } from '../records/interests';
import type { Lead } from '../records/lead';
import type { Project } from '../records/project';
import { refuse } from './account-rules';
import { GONE, interestsOf } from './interests';
import { agentWith, leadsOf } from './lead-fields';
import { type Form, duplicateQuestion, otherFields, textIn } from './lead-form';

const request = {
  Units: listOf(nullable(id)),
  Buyers: listOf(anyRecord),
  InterestFields: anyRecord,
};

/** Writes the buyer into their lead of this project, or makes a new one. */
function saveBuyer(form: Form, project: Project, known: Lead | undefined, call: Call): Lead {
  const leads = leadsOf(call);
  const records = known ? [known, ...leads.recordsOf(known)] : [];
  const lead =
    records.find((one) => one.project === project) ??
    leads.add({ project, agent: agentWith(form['AgentId'], call) });
  const asked = leadForm.flatMap((field) => (field.UnitInterest ? field.FieldName : []));
  const others = Object.entries(lead.fields).filter(([name]) => !asked.includes(name));
  return Object.assign(lead, {
    name: textIn(form, 'Name'),
    mobile: textIn(form, 'Mobile'),
    email: textIn(form, 'Email'),
    fields: { ...Object.fromEntries(others), ...otherFields(form) },
    updated: Date.now(),
  });
}

/** The cheque that was sent; one that was there before stays as it was. */
function chequeOf(form: Form, before: Interest | undefined, { session }: Call): Interest['cheque'] {
  const sent = textIn(form, 'DocumentId');
  if (sent === before?.cheque?.file) return before.cheque;
  return sent ? { file: sent, time: Date.now(), by: session.person.name } : undefined;
}

/** Saves an interest. A new one comes after the units that its buyer already wants; a changed one replaces them. */
function save(body: BodyOf<typeof request>, call: Call, before?: Interest): Reply {
  const { world, session } = call;
  const [buyer = {}] = body.Buyers;
  const project = world.project(buyer['PropertyId'], session);
  if (!project) return refuse('This project takes no interests.');
  const units = body.Units.flatMap((one) => world.unit(one, session) ?? []);
  if (!units.length) return refuse('Please choose at least one unit.');
  if (units.some((unit) => unit.project !== project))
    return refuse(`Please choose units of ${project.name}.`);
  if (!textIn(buyer, 'Name')) return refuse('A buyer needs a name.');
  const known = leadsOf(call).find(buyer['Id']) ?? before?.lead;
  const question = duplicateQuestion(buyer, call, known);
  if (question) return question;

  const interests = interestsOf(call);
  const lead = saveBuyer(buyer, project, known, call);
  if (before && before.lead !== lead) interests.set(before.lead, project, []);
  const kept = before?.lead === lead ? [] : interests.inProject(lead, project);
  const saved = interests
    .set(lead, project, [...kept.map(({ unit }) => unit), ...units])
    .filter(({ unit }) => units.includes(unit));
  const form = body.InterestFields;
  const values = {
    agent: agentWith(buyer['AgentId'], call),
    fields: { ...otherFields(form, interestForm), comment: textIn(form, 'comment') },
    cheque: chequeOf(form, before, call),
  };
  saved.forEach((interest) => Object.assign(interest, values));
  // The interest keeps its id, also when its own unit is no longer wanted.
  if (before && !saved.includes(before)) saved[0]!.id = before.id;
  return { Id: (before ?? saved[0])?.id, Message: `The interest of ${lead.name} is saved.` };
}

/** Recording and changing a unit interest. */
export const interestForms = {
  ValidateBuyerForUnitInterest: signedIn(
    { Module: oneOf(1), BuyerId: id, PropertyId: id },
    ({ BuyerId }, call) => {
      const lead = leadsOf(call).find(BuyerId);
      return lead?.refusedForInterests ? refuse(`${lead.name} can't register an interest.`) : {};
    },
  ),
  AddUnitInterest: signedIn(request, (body, call) => save(body, call)),
  UpdateUnitInterest: signedIn(request, (body, call) => {
    const before = interestsOf(call).find(textIn(body.InterestFields, 'Id'));
    return before ? save(body, call, before) : refuse(GONE);
  }),
  UploadInterestDoc: upload({ File: file, InterestId: optional(id) }, (body, call) => {
    const interest = interestsOf(call).find(body.InterestId ?? '');
    if (body.InterestId && !interest) return refuse(GONE);
    const stored = call.world.uploads.keep(body.File).replace(/^.*\//, '');
    const cheque = { file: stored, time: Date.now(), by: call.session.person.name };
    const all = interest ? interestsOf(call).inProject(interest.lead, interest.unit.project) : [];
    for (const one of all) one.cheque = cheque;
    const [Id, DocType] = stored.split('.');
    return { Document: { Id, DocType, Date: isoTime(cheque.time), SubTitle: cheque.by } };
  }),
};
