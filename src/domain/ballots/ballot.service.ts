import { inject, Injectable } from '@angular/core';
import { BallotEndpoints } from '../../core/constants/endpoints/ballot-endpoints';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { ServiceResponse } from '../../core/models/service-response';
import { getBallotUnitStatusIcon } from './ballot-unit-status';

/** Names one unit of a ballot. */
export interface BallotUnitKey {
  PropertyId: Id;
  UnitId: Id;
  BallotId: Id;
}

/** The requests about ballots. Replies are handed on as they came. */
@Injectable({ providedIn: 'root' })
export class BallotService {
  private readonly http = inject(HttpService);

  readonly getBallotUnitStatusIcon = getBallotUnitStatusIcon;

  /** Takes a unit off a ballot. */
  deleteBallotUnit(body: BallotUnitKey): Promise<ServiceResponse> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_DELETE_BALLOT_UNIT, body);
  }

  /** Gives a unit of a ballot a status. */
  updateBallotUnit(body: BallotUnitKey & { Status: number }): Promise<ServiceResponse> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_UPDATE_BALLOT_UNITSTATUS, body);
  }
}
