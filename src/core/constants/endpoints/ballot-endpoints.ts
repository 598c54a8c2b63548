/** Endpoints of ballots. */
export const BallotEndpoints = {
  ENDPOINT_CREATE: 'CreateBallot',
  ENDPOINT_GET_BALLOT_DOCS: 'GetBallotDocTemplates',
  ENDPOINT_GET_LEAD_DOCS: 'GetLeadsDocTemplates',
  ENDPOINT_GET_BALLOTS_BYLEAD: 'GetBallotList',
  ENDPOINT_GET_BALLOT_BYID: 'GetBallotDetails',
  ENDPOINT_UPDATE: 'UpdateBallot',
  ENDPOINT_DELETE: 'DeleteBallot',
  ENDPOINT_DELETE_BALLOT_UNIT: 'DeleteBallotUnit',
  ENDPOINT_UPDATE_BALLOT_UNITSTATUS: 'UpdateBallotUnitStatus',
} as const;
export type BallotEndpoints = (typeof BallotEndpoints)[keyof typeof BallotEndpoints];
