import { HttpClient, HttpHeaders } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, firstValueFrom, from, type Observable, timeout } from 'rxjs';
import { environment } from '#core/environment/environment';
import type { ServiceResponse } from '#core/models/service-response';
import type { UserRecord } from '#core/models/user-record';
import { PlainHttp } from '#core/platform/plain-http';
import { GlobalService } from '#core/state/global.service';
import { RequestTreatment, timeLimit, treatedAs } from './request-treatment';

/** The query values of a search. */
export type QueryValues = Record<string, string | number | boolean>;

/**
 * The one client of the organisation's web service. Observables send their request on subscription, promises
 * immediately. A reply counts as a success whatever its `Code`: callers check that.
 */
@Injectable({ providedIn: 'root' })
export class HttpService {
  private readonly http = inject(HttpClient);
  private readonly device = inject(PlainHttp);
  private readonly globals = inject(GlobalService);

  /** The signed-in user as requests carry it. */
  get userObj(): UserRecord | undefined {
    const user = this.globals.User;
    if (user && user.Ver !== environment.appVersion)
      this.globals.User = { ...user, Ver: environment.appVersion };
    return this.globals.User;
  }

  postRequest<T = ServiceResponse>(
    endpoint: string,
    body: object = {},
    baseUrl = environment.SERVICE_BASE_URL,
  ): Observable<T> {
    return this.postRequestUseAbsoluteURL(baseUrl + endpoint, body);
  }

  postRequestPromise<T = ServiceResponse>(
    endpoint: string,
    body: object = {},
    baseUrl = environment.SERVICE_BASE_URL,
  ): Promise<T> {
    return firstValueFrom(this.postRequest<T>(endpoint, body, baseUrl));
  }

  scheduledReportRequest<T = ServiceResponse>(
    endpoint: string,
    body: object = {},
    baseUrl = environment.SERVICE_BASE_URL,
  ): Observable<T> {
    return this.postRequest(endpoint, body, baseUrl);
  }

  postRequestUseAbsoluteURL<T = ServiceResponse>(url: string, body: object = {}): Observable<T> {
    return defer(() => this.http.post<T>(url, { ...body, ...this.userObj }));
  }

  postRequestWithoutUser<T = ServiceResponse>(
    endpoint: string,
    body: object,
    baseUrl = environment.SERVICE_BASE_URL,
  ): Observable<T> {
    return this.http.post<T>(baseUrl + endpoint, body);
  }

  /** For requests before or outside a sign-in: no user, a late time-out. */
  postRequestSkipInterceptor<T = ServiceResponse>(endpoint: string, body: object): Observable<T> {
    return this.postRequestSkipInterceptorUseAbsoluteURL(
      environment.SERVICE_BASE_URL + endpoint,
      body,
    );
  }

  postRequestSkipInterceptorUseAbsoluteURL<T = ServiceResponse>(
    url: string,
    body: object,
  ): Observable<T> {
    return this.http.post<T>(url, body, { context: treatedAs(RequestTreatment.SKIP) });
  }

  /** Sends a form with its files, the user's fields after its own. */
  postRequestFormData<T = ServiceResponse>(
    endpoint: string,
    form: FormData,
    baseUrl = environment.SERVICE_BASE_URL,
  ): Observable<T> {
    return defer(() =>
      this.http.post<T>(baseUrl + endpoint, withUserFields(form, this.userObj), {
        context: treatedAs(RequestTreatment.FORM_DATA),
      }),
    );
  }

  postRequestFormDataPromise<T = ServiceResponse>(
    endpoint: string,
    form: FormData,
    baseUrl = environment.SERVICE_BASE_URL,
  ): Promise<T> {
    return firstValueFrom(this.postRequestFormData<T>(endpoint, form, baseUrl));
  }

  /** Signs in with a token of the agent portal. */
  postRequestJWTPromise<T = ServiceResponse>(
    endpoint: string,
    { token, Ver }: { token: string; Ver: string },
    baseUrl = environment.SERVICE_BASE_URL,
  ): Promise<T> {
    const headers = new HttpHeaders({ Authorization: `Bearer ${token}` });
    return firstValueFrom(this.http.post<T>(baseUrl + endpoint, { Ver }, { headers }));
  }

  /** Searches nearby places from a browser. */
  getMapsData<T>(query: QueryValues): Promise<T> {
    const context = treatedAs(RequestTreatment.URL_ENCODED);
    return firstValueFrom(this.http.get<T>(environment.MAP_URL, { params: query, context }));
  }

  /** Searches nearby places from a device, which may name the referrer that the search expects. */
  postNative<T>(query: QueryValues): Promise<T> {
    const texts = Object.entries(query).map(([name, value]) => [name, String(value)]);
    const values = Object.fromEntries(texts) as Record<string, string>;
    const reply = from(this.device.get<T>(environment.MAP_URL, values, environment.MAP_REFERRER));
    return firstValueFrom(reply.pipe(timeout(timeLimit(RequestTreatment.URL_ENCODED))));
  }
}

function withUserFields(form: FormData, user: UserRecord | undefined): FormData {
  const whole = new FormData();
  form.forEach((value, name) => whole.append(name, value));
  for (const [name, value] of Object.entries(user ?? {}))
    if (value != null) whole.append(name, String(value));
  return whole;
}
