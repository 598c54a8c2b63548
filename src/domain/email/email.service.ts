import { inject, Injectable } from '@angular/core';
import { EmailEndpoints } from '#core/constants/endpoints/email-endpoints';
import { HttpService } from '#core/http/http.service';
import type { ServiceResponse } from '#core/models/service-response';
import type { EmailPayload } from './email-payload';

/** E-mails that the organisation's service writes and sends for the user. */
@Injectable({ providedIn: 'root' })
export class EmailService {
  private readonly http = inject(HttpService);

  /** Sends an e-mail to a lead, which never names a unit. */
  sendEmail(payload: EmailPayload): Promise<ServiceResponse> {
    const body = { IsFileFocus: false, ...payload, UnitId: undefined };
    return this.http.postRequestPromise(EmailEndpoints.ENDPOINT_SEND_EMAIL, body);
  }

  /** Sends any other e-mail, such as a shared project or file. */
  sendEmailGeneric(payload: EmailPayload): Promise<ServiceResponse> {
    return this.http.postRequestPromise(EmailEndpoints.ENDPOINT_SENDEMAIL2, payload);
  }

  /** Asks the organisation to delete the user's account. */
  sendEmailDeleteAccount(): Promise<ServiceResponse> {
    return this.http.postRequestPromise(EmailEndpoints.ENDPOINT_SENDEMAIL_DELETE_ACCOUNT);
  }
}
