import type { Call } from '../contract/endpoint';
import {
  type Ballot,
  BALLOT_TEMPLATES,
  type BallotDocument,
  BUYER_TEMPLATES,
  type Claim,
  isTop,
  placeOf,
} from '../records/ballot';
import { dayAndTime, shortDay } from '../records/calendar';
import type { Lead } from '../records/lead';
import { BALLOT_EVENTS } from '../records/unit-filter';
import { refuse } from './account-rules';

const STATUS_TEXTS = ['', 'Bought', 'Sold to another buyer', 'Not buying'];
const TEMPLATES = [...BALLOT_TEMPLATES, ...BUYER_TEMPLATES];

/** The reply about a ballot that was deleted, or never was. */
export const NO_BALLOT = refuse('This ballot is not there any more.');

/** A ballot that this user may see. */
export function ballotOf(id: unknown, { world, session }: Call): Ballot | undefined {
  const ballot = world.ballots.find(id);
  return world.project(ballot?.project.id, session) ? ballot : undefined;
}

/** A stored document of a ballot or a buyer. */
export const documentRecord = ({ id, template, type, time, by }: BallotDocument) => ({
  Id: id,
  TemplateId: template,
  DocType: type,
  Date: shortDay(time),
  SubTitle: by,
  Title: TEMPLATES.find(({ TemplateId }) => TemplateId === template)?.Title ?? '',
});

/** The state of a ballot in the queue of a unit. */
export const standing = (claim: Claim) => ({
  UnitPriority: placeOf(claim),
  Status: claim.status ?? null,
  StatusText: STATUS_TEXTS[claim.status ?? 0],
});

const unitRecord = (claim: Claim) => ({
  UnitId: claim.unit.id,
  UnitName: claim.unit.name,
  ...standing(claim),
  TopInQueue: isTop(claim),
});

const buyerRecord = (lead: Lead) => ({
  ...lead.fields,
  Id: lead.id,
  Name: lead.name,
  Mobile: lead.mobile,
  Email: lead.email,
  PropertyId: lead.project?.id ?? null,
  LeadDocuments: (lead.documents ?? []).map(documentRecord),
});

/** A ballot as the list shows it. */
export const listedBallot = (ballot: Ballot) => ({
  Id: ballot.id,
  BallotNo: ballot.number,
  CreatedOnFormatted: dayAndTime(ballot.created),
  EventName: BALLOT_EVENTS.find(({ Id }) => Id === ballot.event)?.Value ?? '',
  Buyers: ballot.buyers.map(({ name }) => name),
  BallotUnits: ballot.claims.map(unitRecord),
});

/** The whole ballot. Its interests are those of its first buyer in its project. */
export const wholeBallot = (ballot: Ballot, { world, session }: Call) => ({
  ...ballot.fields,
  Id: ballot.id,
  BallotNumber: ballot.number,
  BallotDocs: ballot.documents.map(documentRecord),
  Buyers: ballot.buyers.map(buyerRecord),
  Interests: world
    .interestsOf(session.organisation)
    .ofLead(ballot.buyers[0]?.id ?? '')
    .filter(({ unit }) => unit.project === ballot.project)
    .map(({ id, unit }) => ({ InterestId: id, UnitId: unit.id, UnitName: unit.name })),
  BallotUnits: ballot.claims.map(unitRecord),
});
