import type { Lead } from './lead';
import type { Project } from './project';
import type { Unit } from './unit';

/** What became of a ballot's claim to a unit; none while it waits. */
export const BallotUnitStatus = { BOUGHT: 1, SOLD_TO_OTHER: 2, NOT_BUYING: 3 } as const;

/** A file that fills a document template of a ballot or a buyer. */
export interface BallotDocument {
  id: string;
  template: string;
  /** The extension of its file. */
  type: string;
  time: number;
  by: string;
}

/** A ballot in the queue of a unit. */
export interface Claim {
  ballot: Ballot;
  unit: Unit;
  status?: number;
}

/** Up to three buyers who put their names down for a launch. */
export interface Ballot {
  id: string;
  number: string;
  project: Project;
  /** The other values of the ballot form, by field name. */
  fields: Record<string, string>;
  documents: BallotDocument[];
  buyers: Lead[];
  /** The units that it asks for, the first choice first. */
  claims: Claim[];
  /** The id of its launch event, where a project has those. */
  event?: number;
  agentName: string;
  created: number;
}

/** The place of a claim in the queue of its unit, from 1. */
export const placeOf = (claim: Claim): number => claim.unit.priorities.indexOf(claim) + 1;

/** Whether a claim is the first in its queue that still waits. */
export const isTop = (claim: Claim): boolean =>
  claim.unit.priorities.find(({ status }) => !status) === claim;

const template = (TemplateId: string, Title: string, OrderNo: number, Required = false) => ({
  TemplateId,
  Title,
  OrderNo,
  Required,
  AllowUpload: 1,
});

/** The documents of a ballot, in no order. */
export const BALLOT_TEMPLATES = [
  template('ballot-letter', 'Letter of intent', 2),
  template('ballot-cheque', 'Cheque', 1, true),
];

/** The documents of each buyer. */
export const BUYER_TEMPLATES = [template('buyer-identity', 'Passport', 1)];
