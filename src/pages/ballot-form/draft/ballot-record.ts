import { type BallotRequest, SENT_FIELDS } from '#domain/ballots/ballot';
import type { BallotDraft } from './ballot-draft';

/**
 * The ballot as it is sent: all of a new one, or the section that is edited. Undefined values are left out of the body.
 */
export function getBallotObject(draft: BallotDraft, isDuplicateMeant?: boolean): BallotRequest {
  const { edit, setup, details, interests, priorities } = draft;
  const record: BallotRequest = { Id: edit?.ballot.Id, PropertyId: setup.projectId };

  if (draft.covers('ballot')) {
    for (const name of SENT_FIELDS) record[name] = details.values()[name];
    record.BallotDocs = details.sentDocuments();
  }
  if (draft.covers('buyer'))
    record.Buyers = draft.buyers().map((buyer) => buyer.record(setup.projectId, isDuplicateMeant));
  if (draft.covers('unit') || draft.covers('unit-priority'))
    record.BuyerId = edit?.ballot.Buyers?.[0]?.Id;
  if (draft.covers('unit')) {
    record.InterestId = edit?.ballot.Interests?.[0]?.InterestId;
    if (interests.rows().length) record.Units = interests.chosen().map(({ UnitId }) => UnitId);
  }
  if (draft.covers('unit-priority') && priorities.rows().length)
    record.BallotUnits = priorities
      .chosen()
      .map(({ UnitId, Priority }) => ({ UnitId, OrderNumber: Priority + 1 }));
  return record;
}
