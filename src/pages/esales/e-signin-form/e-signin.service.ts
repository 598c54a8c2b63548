import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { HttpService } from '#core/http/http.service';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A visitor's values by field name. "PropertyId" holds the ids of the projects, parted by commas. */
export interface ESignInInfo extends FormValues {
  /** The marketing consent. */
  SendCommunication: boolean;
  /** The answer to whether the visitor is meant although the service knows them; absent until it has asked. */
  Duplicate?: boolean;
}

/** A visitor, with the units that they enquire about. */
export interface ESignInRequest {
  ESignInInfo: ESignInInfo;
  Units?: Id[];
}

/** Puts visitors on record. */
@Injectable({ providedIn: 'root' })
export class ESigninService {
  private readonly http = inject(HttpService);

  /** Makes a lead for each project. With "100" the `Body` of `CustomMessage` names the projects to keep. */
  createBuyerByESignIn(body: ESignInRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_CREATE_LEAD_ESIGNIN, body);
  }
}
