import type { Endpoint } from './endpoint';
import {
  type Fault,
  type Fields,
  type Kind,
  faultsOf,
  flag,
  id,
  language,
  nullable,
  number,
  oneOf,
  optional,
  text,
} from './kinds';

const everybody = {
  OrgName: id,
  OrgDisplayName: text,
  Identifier: text,
  DeviceType: oneOf(0, 1, 2),
  DeviceOs: oneOf(0, 1, 2),
  Ver: id,
  Language: optional(language),
  Role: optional(oneOf(1, 2)),
  IsManager: optional(flag),
};
const userRecord: Fields = { UserName: id, Password: id, UserType: optional(number), ...everybody };
const prospectRecord: Fields = {
  UserType: oneOf(4),
  UserName: optional(nullable(text)),
  Password: optional(nullable(text)),
  ...everybody,
};

/** Checks a request against what the app may send to this endpoint, and in which form. */
export function judge(endpoint: Endpoint, sent: Record<string, unknown>, form: boolean): Fault[] {
  const faults = faultsOf({ ...endpoint.fields, ...userFields(endpoint, sent) }, sent);
  if (form === endpoint.form) return faults;
  return [{ text: endpoint.form ? 'must be a form' : 'must be JSON', harmless: false }, ...faults];
}

function userFields(endpoint: Endpoint, sent: Record<string, unknown>): Fields {
  const brought = Object.hasOwn(sent, 'OrgName');
  if (endpoint.way === 'user' || (endpoint.way === 'user or nobody' && brought))
    return String(sent['UserType']) === '4' ? prospectRecord : userRecord;
  return {};
}

/** Text fields of a form as the numbers and flags that they stand for. */
export function readForm(endpoint: Endpoint, form: Record<string, unknown>) {
  const kinds: Record<string, Kind<unknown>> = { ...userRecord, ...endpoint.fields };
  return Object.fromEntries(
    Object.entries(form).map(([name, value]) => {
      const kind = kinds[name];
      if (typeof value !== 'string' || !kind || kind.allows(value)) return [name, value];
      const plain = value === 'true' ? true : value === 'false' ? false : Number(value);
      return [name, kind.allows(plain) ? plain : value];
    }),
  );
}
