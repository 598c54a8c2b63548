import { HttpContext, HttpContextToken } from '@angular/common/http';

/** How the interceptor treats a request. */
export const RequestTreatment = {
  /** JSON with a time-out; the reply is watched for a sign-in that is no longer valid. */
  PLAIN: 'plain',
  /** JSON, sent before or outside a sign-in: no time-out, no watch. */
  SKIP: 'skip',
  /** A multipart form, left as it is. */
  FORM_DATA: 'formdata',
  /** A request whose values stand in its address. */
  URL_ENCODED: 'urlencoded',
} as const;
export type RequestTreatment = (typeof RequestTreatment)[keyof typeof RequestTreatment];

/** Carries the treatment to the interceptor; it never leaves the app. */
export const REQUEST_TREATMENT = new HttpContextToken<RequestTreatment>(
  () => RequestTreatment.PLAIN,
);

export function treatedAs(treatment: RequestTreatment): HttpContext {
  return new HttpContext().set(REQUEST_TREATMENT, treatment);
}
