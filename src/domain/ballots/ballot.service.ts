import { inject, Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { BallotEndpoints } from '#core/constants/endpoints/ballot-endpoints';
import { HttpService } from '#core/http/http.service';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import type {
  BallotListQuery,
  BallotListReply,
  BallotReply,
  BallotRequest,
  DocumentTemplatesReply,
} from './ballot';
import { getBallotUnitStatusIcon } from './ballot-unit-status';

/** Names one unit of a ballot. */
export interface BallotUnitKey {
  PropertyId: Id;
  UnitId: Id;
  BallotId: Id;
}

/** The requests about ballots. Replies are returned unchanged. */
@Injectable({ providedIn: 'root' })
export class BallotService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);
  private readonly refreshes = new Subject<void>();

  /** @deprecated Use the function of that name. */
  readonly getBallotUnitStatusIcon = getBallotUnitStatusIcon;

  /** Makes a ballot with all its sections. */
  create(body: BallotRequest): Promise<BallotReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_CREATE, body);
  }

  /** Saves one section of a ballot. */
  update(body: BallotRequest): Promise<BallotReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_UPDATE, body);
  }

  /** The document slots of a project's ballots. */
  getBallotDocTemplates(body: { PropertyId: Id }): Promise<DocumentTemplatesReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_GET_BALLOT_DOCS, body);
  }

  /** The document slots of each buyer on them. */
  getLeadsDocTemplates(body: { PropertyId: Id }): Promise<DocumentTemplatesReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_GET_LEAD_DOCS, body);
  }

  /** One page of a project's ballots; "2" when it is empty. */
  getByLeadId(body: BallotListQuery): Promise<BallotListReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_GET_BALLOTS_BYLEAD, body);
  }

  /** One whole ballot. */
  getBallotById(body: { Id: Id }): Promise<BallotReply> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_GET_BALLOT_BYID, body);
  }

  /** Deletes a ballot. */
  delete(body: { Id: Id; PropertyId: Id }): Promise<ServiceResponse> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_DELETE, body);
  }

  /** Takes a unit off a ballot. */
  deleteBallotUnit(body: BallotUnitKey): Promise<ServiceResponse> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_DELETE_BALLOT_UNIT, body);
  }

  /** Gives a unit of a ballot a status. */
  updateBallotUnit(body: BallotUnitKey & { Status: number }): Promise<ServiceResponse> {
    return this.http.postRequestPromise(BallotEndpoints.ENDPOINT_UPDATE_BALLOT_UNITSTATUS, body);
  }

  /** Fires when a ballot was made, changed or deleted. */
  onRefreshBallots(): Observable<void> {
    return this.refreshes.asObservable();
  }

  /** Tells the open lists that they are out of date. */
  setRefreshBallots(): void {
    this.refreshes.next();
  }

  /** The stored sort orders of a list, by its name. */
  getSortOrder(key: string): Promise<SortOption[] | undefined> {
    return this.globals.getSortOptions(key);
  }
}
