import { HttpContext, HttpContextToken } from '@angular/common/http';
import { environment } from '#core/environment/environment';

/** How the interceptor treats a request. */
export const RequestTreatment = {
  /** JSON; the reply is watched for a sign-in that is no longer valid. */
  PLAIN: 'plain',
  /** JSON, sent before or outside a sign-in: no watch. */
  SKIP: 'skip',
  /** A multipart form, left as it is. */
  FORM_DATA: 'formdata',
  /** A request whose values are in its address. */
  URL_ENCODED: 'urlencoded',
} as const;
export type RequestTreatment = (typeof RequestTreatment)[keyof typeof RequestTreatment];

/** Carries the treatment to the interceptor; it never leaves the app. */
export const REQUEST_TREATMENT = new HttpContextToken<RequestTreatment>(
  () => RequestTreatment.PLAIN,
);

/** Multiples of `TIME_OUT`. A sign-up that is given up early may have succeeded all the same, and uploads are slow. */
const PATIENCE: Record<RequestTreatment, number> = {
  plain: 1,
  skip: 4,
  urlencoded: 4,
  formdata: 20,
};

/** Milliseconds after which a request is given up. */
export function timeLimit(treatment: RequestTreatment): number {
  return environment.TIME_OUT * 1000 * PATIENCE[treatment];
}

export function treatedAs(treatment: RequestTreatment): HttpContext {
  return new HttpContext().set(REQUEST_TREATMENT, treatment);
}
