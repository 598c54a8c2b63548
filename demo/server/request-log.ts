import type { IncomingHttpHeaders } from 'node:http';

/** One request that reached the service. */
export interface LogEntry {
  time: string;
  endpoint: string;
  headers: IncomingHttpHeaders;
  body: unknown;
  /** What the contract doesn't allow in it. */
  fault?: string;
}

const SECRET =
  /^(password|confirmpassword|newpassword|currentpassword|token|pin|authorization|cookie)$/i;
const KEPT = 5000;

/** A copy without passwords, tokens and codes; of a file only what it is. */
function blanked(value: unknown, name = ''): unknown {
  if (SECRET.test(name) && value !== null && value !== '') return '***';
  if (Array.isArray(value)) return value.map((entry) => blanked(entry));
  if (typeof value !== 'object' || value === null) return value;
  if ('bytes' in value && Buffer.isBuffer(value.bytes))
    return { ...value, bytes: value.bytes.length };
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [key, blanked(entry, key)]),
  );
}

/** The latest requests, without their secrets. */
export class RequestLog {
  private entries: LogEntry[] = [];

  add(endpoint: string, headers: IncomingHttpHeaders, body: unknown, faults: string[]): void {
    const fault = faults.length ? { fault: `${endpoint}: ${faults.join('; ')}` } : undefined;
    this.entries.push({
      time: new Date().toISOString(),
      endpoint,
      headers: blanked(headers) as IncomingHttpHeaders,
      body: blanked(body),
      ...fault,
    });
    if (fault) this.onFault?.(fault.fault);
    if (this.entries.length > KEPT) this.entries = this.entries.slice(KEPT / 10);
  }

  constructor(private readonly onFault?: (fault: string) => void) {}

  /** Requests in the order of arrival, narrowed to an endpoint or to the faulty ones. */
  list(endpoint?: string | null, faultyOnly = false): LogEntry[] {
    return this.entries.filter(
      (entry) => (!endpoint || entry.endpoint === endpoint) && (!faultyOnly || entry.fault),
    );
  }

  clear(): void {
    this.entries = [];
  }
}
