import type { LogEntry } from '../demo/server/request-log';
import { startOrganisation } from '../tools/demo-organisation.mjs';

/** A request that the demo organisation received, without its secrets. */
export type LoggedRequest = LogEntry & { readonly body: Readonly<Record<string, unknown>> };

/** What happens to the next replies of an endpoint: one of the fields after `times`. */
export interface NextReplies {
  /** 1 when absent. */
  readonly times?: number;
  /** Milliseconds that the reply takes longer. */
  readonly delay?: number;
  /** The reply waits for `release`. */
  readonly pending?: true;
  /** The HTTP status to fail with; 0 drops the connection. */
  readonly fail?: number;
  /** Fields laid over the real reply. */
  readonly reply?: Readonly<Record<string, unknown>>;
}

/** A demo organisation that one test worker has to itself, and the API that controls it. */
export class Organisation {
  private constructor(
    /** Where the app is served. */
    readonly address: string,
    private readonly server: ReturnType<typeof startOrganisation>,
  ) {}

  /** Starts one on a port of its own, and waits until it answers. DIST names the folder of another build to test. */
  static async start(): Promise<Organisation> {
    const DIST = process.env['DIST'] ?? 'dist/e2e/browser';
    const env = { DIST, CONTROL: '1', QUIET: '1', QUICK_PACKING: '1' };
    const server = startOrganisation(0, { env, silent: true });
    let output = '';
    const address = await new Promise<string>((resolve, reject) => {
      const read = (text: Buffer) => {
        output += text.toString();
        const [found] = /http:\/\/localhost:\d+/.exec(output) ?? [];
        if (found) resolve(found);
      };
      server.stdout?.on('data', read);
      server.stderr?.on('data', read);
      server.once('exit', () => reject(new Error(`The demo organisation ended. ${output}`)));
    });
    return new Organisation(address, server);
  }

  stop(): void {
    this.server.kill();
  }

  /** Puts everything back to the first state and empties the log. */
  async reset(): Promise<void> {
    await this.post('reset');
  }

  /** Forgets the requests so far. */
  async clearLog(): Promise<void> {
    await this.post('clear-log');
  }

  /** Acts on the next replies of an endpoint. */
  async next(endpoint: string, effect: NextReplies): Promise<void> {
    await this.post('next', { endpoint, ...effect });
  }

  /** Sends the pending replies of an endpoint. */
  async release(endpoint: string): Promise<void> {
    await this.post('release', { endpoint });
  }

  /** Refuses or drops socket connections, or sends "UnitUpdate" to a project's room. */
  async socket(effect: { refuse: true } | { drop: true } | { room: string }): Promise<void> {
    await this.post('socket', effect);
  }

  /** The requests so far, oldest first. */
  log(endpoint: string): Promise<LoggedRequest[]> {
    return this.read(`endpoint=${encodeURIComponent(endpoint)}`);
  }

  /** What the service's contract doesn't allow about the requests so far. */
  async faults(): Promise<string[]> {
    return (await this.read('faults=1')).map(({ fault }) => fault ?? '');
  }

  private async read(query: string): Promise<LoggedRequest[]> {
    const reply = await fetch(`${this.address}/control/log?${query}`);
    return (await reply.json()) as LoggedRequest[];
  }

  private async post(action: string, body: object = {}): Promise<void> {
    const reply = await fetch(`${this.address}/control/${action}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
    if (!reply.ok) throw new Error(`/control/${action}: ${reply.status} ${await reply.text()}`);
  }
}

/** The bodies that an endpoint has received, oldest first. */
export async function sentTo(control: Organisation, endpoint: string) {
  return (await control.log(endpoint)).map(({ body }) => body);
}

/** The body that an endpoint has received last. */
export async function lastSent(control: Organisation, endpoint: string) {
  return (await sentTo(control, endpoint)).at(-1);
}
