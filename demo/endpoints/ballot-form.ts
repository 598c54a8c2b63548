import { type Call, type Reply, signedIn, upload } from '../contract/endpoint';
import {
  type BodyOf,
  anyRecord,
  file,
  id,
  listOf,
  number,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import {
  type Ballot,
  BALLOT_TEMPLATES,
  type BallotDocument,
  BUYER_TEMPLATES,
} from '../records/ballot';
import { shortDay } from '../records/calendar';
import { ballotBuyerForm } from '../records/form-fields';
import type { Lead } from '../records/lead';
import type { Project } from '../records/project';
import type { Unit } from '../records/unit';
import { refuse } from './account-rules';
import { NO_BALLOT, ballotOf, wholeBallot } from './ballot-record';
import { leadsOf } from './lead-fields';
import { type Form, duplicateQuestion, savedFields, textIn } from './lead-form';

const typed = optional(text);
const ownFields = {
  PaymentMethod: typed,
  PaymentReference: typed,
  SalesRep: typed,
  SalesRepMobile: typed,
  SalesRepRegistrationNumber: typed,
  BallotReference: typed,
};
const sections = {
  PropertyId: id,
  BallotNumber: typed,
  ...ownFields,
  BallotDocs: optional(listOf(anyRecord)),
  Buyers: optional(listOf(anyRecord)),
  Units: optional(listOf(id)),
  BallotUnits: optional(listOf(recordOf({ UnitId: id, OrderNumber: number }))),
};
type Sections = BodyOf<typeof sections>;

/** The documents of the slots that were sent. One that was there before stays as it was. */
function documentsOf(slots: Form[], before: BallotDocument[] = [], call: Call): BallotDocument[] {
  return slots.map(
    (slot) =>
      before.find((stored) => stored.id === slot['Id']) ?? {
        id: textIn(slot, 'Id'),
        template: textIn(slot, 'TemplateId'),
        type: textIn(slot, 'DocType'),
        time: Date.now(),
        by: call.session.person.name,
      },
  );
}

/** Writes a buyer into their lead, or makes a new one. */
function saveBuyer(form: Form, project: Project, call: Call): Lead {
  const leads = leadsOf(call);
  const lead = leads.find(form['Id']) ?? leads.add({ project, agent: call.session.person });
  const slots = form['LeadDocuments'] as Form[] | undefined;
  return Object.assign(lead, {
    name: textIn(form, 'Name'),
    mobile: textIn(form, 'Mobile'),
    email: textIn(form, 'Email'),
    fields: savedFields(lead.fields, form, ballotBuyerForm),
    documents: slots ? documentsOf(slots, lead.documents, call) : lead.documents,
    updated: Date.now(),
  });
}

/** Why a ballot can't be saved like this, or the question that must be answered first. */
function objection({ BallotNumber, Buyers }: Sections, others: Ballot[], call: Call) {
  if (others.some(({ number }) => number === BallotNumber?.trim()))
    return refuse(`Ballot ${BallotNumber} exists already.`);
  if (Buyers && (!Buyers.length || Buyers.length > 3))
    return refuse('A ballot needs one to three buyers.');
  if (Buyers?.some((buyer) => !textIn(buyer, 'Name'))) return refuse('A buyer needs a name.');
  return Buyers?.map((buyer) =>
    duplicateQuestion(buyer, call, leadsOf(call).find(buyer['Id'])),
  ).find(Boolean);
}

/** Puts a ballot into the queues of these units, and notifies the units' rooms. */
function queueUp(ballot: Ballot, units: Unit[], { world }: Call): void {
  const touched = new Set([...ballot.claims.map(({ unit }) => unit), ...units]);
  world.ballots.claim(ballot, units);
  touched.forEach(world.units.changed);
}

/** Saves the sections that were sent, and leaves the others as they are. */
function save(ballot: Ballot, body: Sections, call: Call): Reply {
  const { world, session } = call;
  const unitsOf = (ids: string[]) => ids.flatMap((one) => world.unit(one, session) ?? []);
  ballot.number = body.BallotNumber?.trim() ?? ballot.number;
  for (const name of Object.keys(ownFields))
    if (name in body) ballot.fields[name] = textIn(body, name);
  if (body.BallotDocs) ballot.documents = documentsOf(body.BallotDocs, ballot.documents, call);
  if (body.Buyers) ballot.buyers = body.Buyers.map((one) => saveBuyer(one, ballot.project, call));
  const [first] = ballot.buyers;
  if (body.Units && first)
    world.interestsOf(session.organisation).set(first, ballot.project, unitsOf(body.Units));
  if (body.BallotUnits)
    queueUp(ballot, unitsOf(body.BallotUnits.map(({ UnitId }) => UnitId)), call);
  return { Message: `Ballot ${ballot.number} is saved.`, Ballots: [wholeBallot(ballot, call)] };
}

/** Only Opal Rise and Fern Valley ask for documents. */
const templates = (DocumentList: object[]) =>
  signedIn({ PropertyId: id }, ({ PropertyId }, { world, session }) => {
    const asks = [5, 6].includes(world.project(PropertyId, session)?.number ?? 0);
    return { DocumentList: asks ? DocumentList : [] };
  });

/** Making, changing and deleting a ballot. */
export const ballotForms = {
  GetBallotDocTemplates: templates(BALLOT_TEMPLATES),
  GetLeadsDocTemplates: templates(BUYER_TEMPLATES),
  UploadDocument: upload({ File: file }, ({ File }, { world, session }) => {
    const [Id, DocType] = world.uploads.keep(File).replace(/^.*\//, '').split('.');
    return { Document: { Id, DocType, Date: shortDay(Date.now()), SubTitle: session.person.name } };
  }),
  CreateBallot: signedIn({ ...sections, Buyers: listOf(anyRecord) }, (body, call) => {
    const { world, session } = call;
    const project = world.project(body.PropertyId, session);
    if (!project) return refuse('This project takes no ballots.');
    return (
      objection(body, world.ballots.of(project), call) ??
      save(world.ballots.add(project, { agentName: session.person.name }), body, call)
    );
  }),
  UpdateBallot: signedIn(
    { ...sections, Id: id, BuyerId: optional(id), InterestId: optional(id) },
    (body, call) => {
      const ballot = ballotOf(body.Id, call);
      if (!ballot) return NO_BALLOT;
      const others = call.world.ballots.of(ballot.project).filter((one) => one !== ballot);
      return objection(body, others, call) ?? save(ballot, body, call);
    },
  ),
  DeleteBallot: signedIn({ Id: id, PropertyId: id }, ({ Id }, call) => {
    const ballot = ballotOf(Id, call);
    if (!ballot) return NO_BALLOT;
    queueUp(ballot, [], call);
    call.world.ballots.remove(ballot);
    return { Message: `Ballot ${ballot.number} is deleted.` };
  }),
};
