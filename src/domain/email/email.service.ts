import { inject, Injectable } from '@angular/core';
import { EmailEndpoints } from '../../core/constants/endpoints/email-endpoints';
import { HttpService } from '../../core/http/http.service';
import type { ServiceResponse } from '../../core/models/service-response';

/** E-mails that the organisation's service writes and sends for the user. */
@Injectable({ providedIn: 'root' })
export class EmailService {
  private readonly http = inject(HttpService);

  /** Asks the organisation to delete the user's account. */
  sendEmailDeleteAccount(): Promise<ServiceResponse> {
    return this.http.postRequestPromise(EmailEndpoints.ENDPOINT_SENDEMAIL_DELETE_ACCOUNT);
  }
}
