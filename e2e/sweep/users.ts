/** The kinds of user. `bare` has all switches off, the `head` of sales a large team; a `guest` hasn't signed in. */
export const USERS = [
  'manager',
  'representative',
  'portal',
  'prospect',
  'bare',
  'agency',
  'head',
  'guest',
] as const;
export type User = (typeof USERS)[number];
