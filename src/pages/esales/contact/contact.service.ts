import { inject, Injectable } from '@angular/core';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { HttpService } from '#core/http/http.service';
import type { ProjectQuery } from '#domain/projects/records/replies';
import type { ContactReply } from './contact-sections';

/** Requests the contacts for a project. */
@Injectable({ providedIn: 'root' })
export class ContactService {
  private readonly http = inject(HttpService);

  getFiles(body: ProjectQuery): Promise<ContactReply> {
    return this.http.postRequestPromise(LeadEndpointNames.getContactInfo, body);
  }
}
