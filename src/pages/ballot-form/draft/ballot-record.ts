import {
  type Ballot,
  type BallotBuyer,
  type BallotRequest,
  SENT_FIELDS,
} from '#domain/ballots/ballot';
import type { BallotDraft } from './ballot-draft';

/** What a save is built from beside the draft: the ballot as it is stored now, and the buyers to save. */
export interface LatestBallot {
  /** None for a new ballot. */
  stored?: Ballot;
  buyers: readonly BallotBuyer[];
}

/**
 * The ballot as it is sent: all of a new one, or the section that is edited. Undefined values are left out of the body.
 */
export function getBallotObject(
  draft: BallotDraft,
  { stored, buyers }: LatestBallot,
  isDuplicateMeant?: boolean,
): BallotRequest {
  const { setup, details, interests, priorities } = draft;
  const record: BallotRequest = { Id: stored?.Id, PropertyId: setup.projectId };

  if (draft.covers('ballot')) {
    const values = details.valuesOver(draft.edit?.ballot ?? {});
    for (const name of SENT_FIELDS) record[name] = values[name];
    record.BallotDocs = details.sentDocuments();
  }
  if (draft.covers('buyer'))
    record.Buyers = buyers.map((buyer) => ({
      ...buyer,
      PropertyId: buyer.PropertyId || setup.projectId,
      Duplicate: isDuplicateMeant ?? buyer.Duplicate,
    }));
  if (draft.covers('unit') || draft.covers('unit-priority'))
    record.BuyerId = stored?.Buyers?.[0]?.Id;
  if (draft.covers('unit')) {
    record.InterestId = stored?.Interests?.[0]?.InterestId;
    if (interests.rows().length) record.Units = interests.chosen().map(({ UnitId }) => UnitId);
  }
  if (draft.covers('unit-priority') && priorities.rows().length)
    record.BallotUnits = priorities
      .chosen()
      .map(({ UnitId, Priority }) => ({ UnitId, OrderNumber: Priority + 1 }));
  return record;
}
