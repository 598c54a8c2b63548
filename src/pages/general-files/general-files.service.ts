import { inject, Injectable } from '@angular/core';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { HttpService } from '#core/http/http.service';
import type { ServiceResponse } from '#core/models/service-response';

/** A document of the organisation that belongs to no project. */
export interface GeneralFileRecord {
  Title: string;
  Description?: string;
  Url: string;
  IsFeature?: boolean;
  OrderNo?: number;
}

/** Asks for the organisation's general documents. */
@Injectable({ providedIn: 'root' })
export class GeneralFilesService {
  private readonly http = inject(HttpService);

  getFiles(): Promise<ServiceResponse & { GeneralFiles?: GeneralFileRecord[] | null }> {
    return this.http.postRequestPromise(LeadEndpointNames.GetGeneralFiles, {});
  }
}
