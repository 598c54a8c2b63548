import {
  HttpErrorResponse,
  type HttpInterceptorFn,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject } from '@angular/core';
import { filter, type Observable, tap, throwError, timeout } from 'rxjs';
import { AuthEndpointNames, PushTokenEndpoints } from '#core/constants/endpoints/account-endpoints';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import { readZeroState, refusesSignIn } from '#core/functions/reply-codes';
import { readNumbers } from '#core/http/reply-numbers';
import { REQUEST_TREATMENT, RequestTreatment, timeLimit } from '#core/http/request-treatment';
import type { ServiceResponse } from '#core/models/service-response';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';

/** Refusals by these endpoints don't mean that the sign-in has ended. */
const ignoreAuthFailEndPoints: readonly string[] = [
  AuthEndpointNames.authenticate,
  AuthEndpointNames.authenticatejwt,
  PushTokenEndpoints.ENDPOINT_DEREGISTER,
];

/**
 * Gives each request its content type and a time-out, and reads the numbers in its reply. Plain ones are watched for a
 * sign-in that has ended, and the user can cancel an upload.
 */
export const requestInterceptor: HttpInterceptorFn = (request, next) => {
  const treatment = request.context.get(REQUEST_TREATMENT);
  if (treatment !== RequestTreatment.SKIP && !inject(SharedSession).isCurrent())
    return throwError(() => ended(request));
  const replies = next(withContentType(request, treatment)).pipe(
    filter((event) => event instanceof HttpResponse),
    timeout({ first: timeLimit(treatment), with: () => throwError(() => late(request)) }),
    tap(({ body }) => {
      readNumbers(body);
      readZeroState(body as ServiceResponse | null);
    }),
  );
  if (treatment === RequestTreatment.FORM_DATA) return inject(LoadingService).cancellable(replies);
  return treatment === RequestTreatment.PLAIN ? watched(request, replies) : replies;
};

function withContentType(
  request: HttpRequest<unknown>,
  treatment: RequestTreatment,
): HttpRequest<unknown> {
  if (treatment === RequestTreatment.FORM_DATA) return request;
  const type =
    treatment === RequestTreatment.URL_ENCODED
      ? 'application/x-www-form-urlencoded'
      : 'Application/Json';
  return request.clone({ setHeaders: { 'Content-Type': type } });
}

function watched(
  request: HttpRequest<unknown>,
  replies: Observable<HttpResponse<unknown>>,
): Observable<HttpResponse<unknown>> {
  const bus = inject(CommunicationService);
  const globals = inject(GlobalService);
  return replies.pipe(
    tap(({ body }) => {
      const isRefused = refusesSignIn(body as ServiceResponse | null);
      if (isRefused && concernsSignIn(request, globals.User)) bus.setAuthFail();
    }),
  );
}

/** The failure of a request that took too long; its message names the endpoint. */
function late({ url }: HttpRequest<unknown>): HttpErrorResponse {
  const error = new DOMException('No reply in time', 'TimeoutError');
  return new HttpErrorResponse({ url, error, status: 0, statusText: 'Timeout' });
}

/** The failure of a request that wasn't sent, since another tab has ended the session. */
function ended({ url }: HttpRequest<unknown>): HttpErrorResponse {
  return new HttpErrorResponse({ url, status: 0, statusText: 'Session ended' });
}

/** Whether a refusal concerns the present sign-in, not one that a new token has replaced. */
function concernsSignIn(request: HttpRequest<unknown>, user: UserRecord | undefined): boolean {
  const endpoint = request.url.slice(request.url.lastIndexOf('/') + 1);
  if (ignoreAuthFailEndPoints.includes(endpoint)) return false;
  const token = (request.body as Partial<UserRecord> | null)?.Password;
  return !token || token === user?.Password;
}
