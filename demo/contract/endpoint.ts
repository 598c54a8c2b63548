import type { BodyOf, Fields } from './kinds';
import type { Session } from '../records/sessions';
import type { World } from '../records/world';

/** How a request identifies its sender. */
export type Way = 'user' | 'nobody' | 'bearer' | 'user or nobody';

/** What an endpoint knows beside the fields that were sent to it. */
export interface Call {
  world: World;
  /** Who asks. Endpoints that need no sign-in must not read it. */
  session: Session;
  /** The token of a bearer header, else empty. */
  bearer: string;
  /** The user record's language. */
  language: number;
}

/** The fields of a reply. `Code` is "0" unless the endpoint says otherwise. */
export type Reply = Record<string, unknown>;

/** One endpoint: what the app may send to it, and what it answers. */
export interface Endpoint {
  fields: Fields;
  way: Way;
  form: boolean;
  answer: (body: never, call: Call) => Reply | Promise<Reply>;
}

type Answer<F extends Fields> = (body: BodyOf<F>, call: Call) => Reply | Promise<Reply>;

const way =
  (way: Way, form = false) =>
  <F extends Fields>(fields: F, answer: Answer<F>): Endpoint => ({ fields, way, form, answer });

/** Brings the user record, with a valid token. Nearly every endpoint. */
export const signedIn = way('user');
/** Before the sign-in: the body alone. */
export const open = way('nobody');
/** The token comes as a bearer header. */
export const bearer = way('bearer');
/** With or without the user record, and never refused for its token. */
export const either = way('user or nobody');
/** A multipart form with the user record as text fields. */
export const upload = way('user', true);
