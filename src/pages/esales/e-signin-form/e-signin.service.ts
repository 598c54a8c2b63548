import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { HttpService } from '#core/http/http.service';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A visitor's values by field name. "PropertyId" contains the ids of the projects, separated by commas. */
export interface ESignInInfo extends FormValues {
  /** The marketing consent. */
  SendCommunication: boolean;
  /**
   * The user's answer to whether to register a visitor whom the service already knows; absent until it was asked for.
   */
  Duplicate?: boolean;
}

/** A visitor, with the units that they enquire about. */
export interface ESignInRequest {
  ESignInInfo: ESignInInfo;
  Units?: Id[];
}

/** Registers visitors. */
@Injectable({ providedIn: 'root' })
export class ESigninService {
  private readonly http = inject(HttpService);

  /** Makes a lead for each project. With "100" the `Body` of `CustomMessage` names the projects to keep. */
  createBuyerByESignIn(body: ESignInRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_CREATE_LEAD_ESIGNIN, body);
  }
}
