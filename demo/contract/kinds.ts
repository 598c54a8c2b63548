/** What is wrong with a request. An unknown name does no harm: the service ignores it. */
export interface Fault {
  text: string;
  harmless: boolean;
}

/** What a field of a request may contain. `T` is the type that an endpoint gets. */
export interface Kind<T> {
  /** Ends the sentence "… must be". */
  readonly says: string;
  readonly allows: (value: unknown) => boolean;
  /** Checks the parts of a value that is allowed as a whole. */
  readonly inside?: (value: never) => Fault[];
  readonly optional?: true;
  /** Only for the type checker; never set at run time. */
  readonly type?: T;
}

/** The fields that a request brings, by name. */
export type Fields = Record<string, Kind<unknown>>;

/** The body that an endpoint gets once its fields have been checked. */
export type BodyOf<F extends Fields> = {
  [K in keyof F]: F[K] extends Kind<infer T> ? T : never;
};

/** An uploaded file, unchanged. */
export interface SentFile {
  name: string;
  type: string;
  bytes: Buffer;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const text: Kind<string> = { says: 'a text', allows: (v) => typeof v === 'string' };
export const number: Kind<number> = { says: 'a number', allows: (v) => Number.isFinite(v) };
export const flag: Kind<boolean> = { says: 'true or false', allows: (v) => typeof v === 'boolean' };
export const file: Kind<SentFile> = {
  says: 'a file',
  allows: (v) => isRecord(v) && Buffer.isBuffer(v['bytes']),
};

/** The id of a record: a filled text. */
export const id: Kind<string> = {
  says: 'an id',
  allows: (v) => typeof v === 'string' && v.trim() !== '',
};

/** The id of a choice in a list, which comes as a number or as a text. */
export const choice: Kind<string | number> = {
  says: 'an id or a number',
  allows: (v) => id.allows(v) || number.allows(v),
};

/** The id of a language, as a number or as a text, or the code that a link of the agent portal names. */
export const language: Kind<number | string> = {
  says: 'the number or the code of a language',
  allows: (v) => /^(\d+|[a-z]{2})$/.test(String(v)),
};

/** A record whose fields vary. */
export const anyRecord: Kind<Record<string, unknown>> = { says: 'a record', allows: isRecord };

export const optional = <T>(kind: Kind<T>): Kind<T | undefined> => ({ ...kind, optional: true });

export const nullable = <T>(kind: Kind<T>): Kind<T | null> => ({
  says: `${kind.says} or null`,
  allows: (v) => v === null || kind.allows(v),
  inside: (v: unknown) => (v === null ? [] : check(kind, v)),
});

export const listOf = <T>(kind: Kind<T>): Kind<T[]> => ({
  says: 'a list',
  allows: Array.isArray,
  inside: (v: unknown[]) => v.flatMap((entry, i) => at(String(i + 1), check(kind, entry))),
});

/** One of a few values, and nothing else. */
export const oneOf = <T extends string | number | boolean>(...values: T[]): Kind<T> => ({
  says: values.map((value) => JSON.stringify(value)).join(' or '),
  allows: (v) => values.includes(v as T),
});

/** A record with exactly these fields. */
export const recordOf = <F extends Fields>(fields: F): Kind<BodyOf<F>> => ({
  says: 'a record',
  allows: isRecord,
  inside: (v: Record<string, unknown>) => faultsOf(fields, v),
});

/** What is wrong with one value. */
function check(kind: Kind<unknown>, value: unknown): Fault[] {
  if (!kind.allows(value)) return [{ text: ` must be ${kind.says}`, harmless: false }];
  return kind.inside?.(value as never) ?? [];
}

/** Puts the name of the field before what is wrong in it. */
const at = (name: string, faults: Fault[]): Fault[] =>
  faults.map(({ text, harmless }) => ({
    text: name + (text.startsWith(' ') ? text : `.${text}`),
    harmless,
  }));

/** What is wrong with a record, field by field; empty when all is well. */
export function faultsOf(fields: Fields, sent: Record<string, unknown>): Fault[] {
  const known = Object.entries(fields).flatMap(([name, kind]) => {
    const value = sent[name];
    if (value !== undefined) return at(name, check(kind, value));
    return kind.optional ? [] : [{ text: `${name} is missing`, harmless: false }];
  });
  const unknown = Object.keys(sent).filter((name) => !Object.hasOwn(fields, name));
  return [...known, ...unknown.map((name) => ({ text: `${name} is not known`, harmless: true }))];
}
