import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpInterceptorFn,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject } from '@angular/core';
import { filter, type Observable, tap, throwError, timeout } from 'rxjs';
import {
  AuthEndpointNames,
  PushTokenEndpoints,
} from '../core/constants/endpoints/account-endpoints';
import { ResponseCode } from '../core/constants/response-code';
import { environment } from '../core/environment/environment';
import { CommunicationService } from '../core/events/communication.service';
import { hasCode } from '../core/functions/reply-codes';
import { REQUEST_TREATMENT, RequestTreatment } from '../core/http/request-treatment';
import type { ServiceResponse } from '../core/models/service-response';
import type { UserRecord } from '../core/models/user-record';
import { GlobalService } from '../core/state/global.service';

/** Refusals by these endpoints don't mean that the sign-in has ended. */
const ignoreAuthFailEndPoints: readonly string[] = [
  AuthEndpointNames.authenticate,
  PushTokenEndpoints.ENDPOINT_DEREGISTER,
];

/** Gives each request its content type; plain ones also a time-out and a watch for a sign-in that has ended. */
export const requestInterceptor: HttpInterceptorFn = (request, next) => {
  switch (request.context.get(REQUEST_TREATMENT)) {
    case RequestTreatment.FORM_DATA:
      return next(request);
    case RequestTreatment.URL_ENCODED:
      return next(withContentType(request, 'application/x-www-form-urlencoded'));
    case RequestTreatment.SKIP:
      return next(withContentType(request, 'Application/Json'));
    default:
      return watched(request, next(withContentType(request, 'Application/Json')));
  }
};

function withContentType(request: HttpRequest<unknown>, type: string): HttpRequest<unknown> {
  return request.clone({ setHeaders: { 'Content-Type': type } });
}

function watched(
  request: HttpRequest<unknown>,
  events: Observable<HttpEvent<unknown>>,
): Observable<HttpEvent<unknown>> {
  const bus = inject(CommunicationService);
  const globals = inject(GlobalService);
  return events.pipe(
    filter((event) => event instanceof HttpResponse),
    timeout({ first: environment.TIME_OUT * 1000, with: () => throwError(() => late(request)) }),
    tap((reply) => {
      if (isRefused(reply.body) && concernsSignIn(request, globals.User)) bus.setAuthFail();
    }),
  );
}

/** The failure of a request that took too long; its message names the endpoint. */
function late({ url }: HttpRequest<unknown>): HttpErrorResponse {
  const error = new DOMException('No reply in time', 'TimeoutError');
  return new HttpErrorResponse({ url, error, status: 0, statusText: 'Timeout' });
}

function isRefused(reply: unknown): boolean {
  const body = reply as ServiceResponse | null;
  return [body, body?.Error].some((part) => hasCode(part, ResponseCode.AUTH_FAIL));
}

/** Whether a refusal concerns the sign-in that the app holds now, not one that a new token has replaced. */
function concernsSignIn(request: HttpRequest<unknown>, user: UserRecord | undefined): boolean {
  const endpoint = request.url.slice(request.url.lastIndexOf('/') + 1);
  if (ignoreAuthFailEndPoints.includes(endpoint)) return false;
  const token = (request.body as Partial<UserRecord> | null)?.Password;
  return !token || token === user?.Password;
}
