import { type Call, signedIn } from '../contract/endpoint';
import { id, oneOf } from '../contract/kinds';
import { dayAndTime } from '../records/calendar';
import { BallotUnitStatus } from '../records/priorities';
import { refuse } from './account-rules';

const GONE = 'This ballot does not name the unit any more.';
const STATUS_TEXTS = ['', 'Bought', 'Sold to another buyer', 'Not buying'];

const claimFields = { PropertyId: id, UnitId: id, BallotId: id };

/** A unit and the place of one ballot in its queue. */
function claim({ UnitId, BallotId }: { UnitId: string; BallotId: string }, call: Call) {
  const unit = call.world.unit(UnitId, call.session);
  const priority = unit?.priorities.find(({ ballot }) => ballot === BallotId);
  return unit && priority && !call.session.prospect ? { unit, priority } : undefined;
}

/** The queue of ballots for a unit. */
export const ballots = {
  GetUnitPriorityList: signedIn({ UnitId: id }, ({ UnitId }, { world, session }) => {
    const queue = world.unit(UnitId, session)?.priorities ?? [];
    if (!queue.length) return { Code: '2' };
    return {
      UnitPriorities: queue.map(({ ballot, number, buyer, agentName, created, status }, i) => ({
        BallotId: ballot,
        BallotNumber: number,
        BuyerName: buyer,
        AgentName: agentName,
        CreateDateTimeFormatted: dayAndTime(created),
        UnitPriority: i + 1,
        Status: status ?? null,
        StatusText: STATUS_TEXTS[status ?? 0],
      })),
    };
  }),
  DeleteBallotUnit: signedIn(claimFields, (body, call) => {
    const found = claim(body, call);
    if (!found) return refuse(GONE);
    const { unit, priority } = found;
    unit.priorities = unit.priorities.filter((other) => other !== priority);
    call.world.units.changed(unit);
    return { Message: `${unit.name} is taken off ballot ${priority.number}.` };
  }),
  UpdateBallotUnitStatus: signedIn(
    { ...claimFields, Status: oneOf(BallotUnitStatus.NOT_BUYING) },
    (body, call) => {
      const found = claim(body, call);
      if (!found) return refuse(GONE);
      found.priority.status = body.Status;
      call.world.units.changed(found.unit);
      return { Message: `${found.priority.buyer} is not buying ${found.unit.name}.` };
    },
  ),
};
