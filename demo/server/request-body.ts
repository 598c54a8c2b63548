import type { IncomingMessage } from 'node:http';

/** A body that can't be read; the message is for the user. */
export class Unreadable extends Error {}

/** The largest body that is read: a file of 8 MiB and the other fields. */
const LARGEST = 9 * 2 ** 20;

const LARGEST_FILE = 8 * 2 ** 20;

/** Levels of lists and records in a body: more than any request has, and few enough to walk through. */
const DEEPEST = 50;

/** The fields and files of a form. A name may come twice; the first value counts. */
async function readMultipart(body: Buffer, type: string): Promise<Record<string, unknown>> {
  const form = await new Response(new Uint8Array(body), { headers: { 'Content-Type': type } })
    .formData()
    .catch(() => {
      throw new Unreadable('The form can not be read.');
    });
  const fields: Record<string, unknown> = {};
  for (const [name, value] of form.entries()) {
    if (Object.hasOwn(fields, name)) continue;
    if (typeof value === 'string') {
      fields[name] = value;
      continue;
    }
    if (value.size > LARGEST_FILE) throw new Unreadable('A file may have 8 MB at most.');
    const bytes = Buffer.from(await value.arrayBuffer());
    fields[name] = { name: value.name, type: value.type, bytes };
  }
  return fields;
}

/** The whole body. Reads on beyond the limit, so that the answer still reaches the sender. */
export async function bodyOf(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length;
    if (size <= LARGEST) parts.push(part);
  }
  if (size > LARGEST) throw new Unreadable('A file may have 8 MB at most.');
  return Buffer.concat(parts);
}

/** The fields of a request, and whether they came as a form. */
export async function fieldsOf(
  request: IncomingMessage,
): Promise<{ fields: Record<string, unknown>; form: boolean }> {
  const type = request.headers['content-type'] ?? '';
  const body = await bodyOf(request);
  if (/^multipart\/form-data/i.test(type))
    return { fields: await readMultipart(body, type), form: true };
  const sent = parsed(body.toString() || '{}');
  if (typeof sent !== 'object' || !sent || Array.isArray(sent))
    throw new Unreadable('The body must be a JSON record.');
  if (isDeeperThan(DEEPEST, sent)) throw new Unreadable('The body is nested too deeply.');
  return { fields: sent as Record<string, unknown>, form: false };
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function isDeeperThan(levels: number, value: unknown): boolean {
  if (typeof value !== 'object' || !value) return false;
  return !levels || Object.values(value).some((inner) => isDeeperThan(levels - 1, inner));
}
