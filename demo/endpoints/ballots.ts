import { type Call, signedIn } from '../contract/endpoint';
import {
  type BodyOf,
  anyRecord,
  choice,
  flag,
  id,
  listOf,
  nullable,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import { type Ballot, BallotUnitStatus, placeOf } from '../records/ballot';
import { dayAndTime } from '../records/calendar';
import type { Lead } from '../records/lead';
import { UnitStatus } from '../records/unit-status';
import { refuse } from './account-rules';
import {
  NO_BALLOT,
  ballotOf,
  documentRecord,
  listedBallot,
  standing,
  wholeBallot,
} from './ballot-record';
import { pageOf } from './lead-fields';
import { nothing } from './units';

const GONE = refuse('This ballot does not name the unit any more.');
const MOST_HITS = 50;

const choices = optional(listOf(choice));
const maybeId = optional(nullable(id));
const claimFields = { PropertyId: id, UnitId: id, BallotId: id };
const filterFields = {
  PageSize: number,
  PageIndex: number,
  Text: optional(text),
  BallotEvent: choices,
  UnitPriority: choices,
  BallotUnitStatus: choices,
  ShowAvailableUnits: optional(flag),
};

const contains = (whole: string, part: string) =>
  whole.toLowerCase().includes(part.trim().toLowerCase());
const among = (list: (string | number)[] | undefined, value?: number) =>
  !list?.length || list.map(String).includes(String(value));

const ballotsOf = (project: string, { world, session }: Call) =>
  world.ballots.of(world.project(project, session));

/** The place of one ballot in the queue of one unit. */
const claimOf = ({ UnitId, BallotId }: BodyOf<typeof claimFields>, call: Call) =>
  ballotOf(BallotId, call)?.claims.find(({ unit }) => unit.id === UnitId);

/** Whether a text is part of a ballot's number or of a buyer's name or phone. */
const mentions = ({ number, buyers }: Ballot, part: string) =>
  [number, ...buyers.flatMap(({ name, mobile }) => [name, mobile])].some((one) =>
    contains(one, part),
  );

/** All criteria about units must match the same unit of the ballot. */
function passes(ballot: Ballot, filter: BodyOf<typeof filterFields>): boolean {
  const { Text = '', BallotEvent, UnitPriority, BallotUnitStatus, ShowAvailableUnits } = filter;
  const asksUnits = UnitPriority?.length || BallotUnitStatus?.length || ShowAvailableUnits;
  const hasUnit = ballot.claims.some(
    (claim) =>
      among(UnitPriority, placeOf(claim)) &&
      among(BallotUnitStatus, claim.status) &&
      (!ShowAvailableUnits || claim.unit.status === UnitStatus.AVAILABLE),
  );
  return mentions(ballot, Text) && among(BallotEvent, ballot.event) && (!asksUnits || hasUnit);
}

/** A buyer in the format of the booking form. */
const fieldList = (lead: Lead) =>
  Object.entries({
    ...lead.fields,
    Id: lead.id,
    Name: lead.name,
    Mobile: lead.mobile,
    Email: lead.email,
    RepeatBuyer: !!lead.repeatBuyer,
  }).map(([Field, Value]) => ({ Field, Value }));

/** Reading ballots, and the queue of ballots for a unit. */
export const ballots = {
  GetBallotList: signedIn(
    { PropertyId: id, Sort: optional(anyRecord), Filter: recordOf(filterFields) },
    ({ PropertyId, Sort, Filter }, call) => {
      const found = ballotsOf(PropertyId, call).filter((ballot) => passes(ballot, Filter));
      if (Sort?.['Field'] === '2') found.sort((a, b) => a.number.localeCompare(b.number));
      else found.reverse();
      const page = pageOf(found, Filter.PageIndex, Filter.PageSize);
      return page.length ? { Count: found.length, Ballots: page.map(listedBallot) } : { Code: '2' };
    },
  ),
  GetBallotDetails: signedIn({ Id: id }, ({ Id }, call) => {
    const ballot = ballotOf(Id, call);
    return ballot ? { Ballots: [wholeBallot(ballot, call)] } : NO_BALLOT;
  }),
  GetBuyerBallotSearchResult: signedIn(
    { Module: oneOf(1), Section: number, Keyword: text, PropertyId: id },
    ({ PropertyId, Keyword }, call) => ({
      SearchResult: ballotsOf(PropertyId, call)
        .filter((ballot) => mentions(ballot, Keyword))
        .flatMap(({ id, number, buyers }) =>
          buyers.slice(0, 1).map((lead) => ({
            Id: lead.id,
            Name: lead.name,
            Mobile: lead.mobile,
            Email: lead.email,
            IsRepeatBuyer: lead.repeatBuyer ? 1 : 0,
            BallotNumber: number,
            BallotDetailId: id,
          })),
        )
        .slice(0, MOST_HITS),
    }),
  ),
  GetProspectListForAssignById: signedIn(
    {
      Type: oneOf(3),
      PropertyId: id,
      BuyerId: maybeId,
      BuyerNo: number,
      BallotNumber: text,
      ReferenceId: maybeId,
      BookingId: maybeId,
    },
    ({ PropertyId, BallotNumber }, call) => {
      const ballot = ballotsOf(PropertyId, call).find(({ number }) => number === BallotNumber);
      if (!ballot) return NO_BALLOT;
      return {
        SelectedBuyer: ballot.buyers.map(fieldList),
        Documents: ballot.documents.map(documentRecord),
      };
    },
  ),
  GetAvailableUnitsForInterest: signedIn(
    { ProjectId: id, Filter: recordOf({ UnitName: text }), Sort: nothing, IsMarketplace: flag },
    ({ ProjectId, Filter }, { world, session }) => {
      const project = world.project(ProjectId, session);
      return {
        ListAvailUnits: (project ? world.units.of(project) : [])
          .filter(({ status, inactive }) => status === UnitStatus.AVAILABLE && !inactive)
          .filter(({ name }) => contains(name, Filter.UnitName))
          .slice(0, MOST_HITS)
          .map(({ id, name, type, priorities }) => ({
            UnitId: id,
            UnitName: name,
            UnitType: type.name,
            UnitArea: `${type.area} sqm`,
            UnitPriority: priorities.length,
          })),
      };
    },
  ),
  GetUnitPriorityList: signedIn({ UnitId: id }, ({ UnitId }, { world, session }) => {
    const queue = world.unit(UnitId, session)?.priorities ?? [];
    if (!queue.length) return { Code: '2' };
    return {
      UnitPriorities: queue.map((claim) => ({
        BallotId: claim.ballot.id,
        BallotNumber: claim.ballot.number,
        BuyerName: claim.ballot.buyers[0]?.name ?? '',
        AgentName: claim.ballot.agentName,
        CreateDateTimeFormatted: dayAndTime(claim.ballot.created),
        ...standing(claim),
      })),
    };
  }),
  DeleteBallotUnit: signedIn(claimFields, (body, call) => {
    const claim = claimOf(body, call);
    if (!claim) return GONE;
    const { ballot, unit } = claim;
    const others = ballot.claims.map((one) => one.unit).filter((one) => one !== unit);
    call.world.ballots.claim(ballot, others);
    call.world.units.changed(unit);
    return { Message: `${unit.name} is taken off ballot ${ballot.number}.` };
  }),
  UpdateBallotUnitStatus: signedIn(
    { ...claimFields, Status: oneOf(BallotUnitStatus.NOT_BUYING) },
    (body, call) => {
      const claim = claimOf(body, call);
      if (!claim) return GONE;
      claim.status = body.Status;
      call.world.units.changed(claim.unit);
      return { Message: `${claim.ballot.buyers[0]?.name} is not buying ${claim.unit.name}.` };
    },
  ),
};
