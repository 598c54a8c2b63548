import { randomBytes } from 'node:crypto';
import { EventEmitter } from 'node:events';
import { type IncomingMessage, type Server, type ServerResponse, createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Unit } from '../records/unit';
import { wrongCounts } from '../records/counts';
import { World } from '../records/world';
import { answerApp } from './app-files';
import type { Context } from './context';
import { CONTROL_PATH, answerControl } from './control';
import { DOCUMENT_PATH, documentFor } from './documents';
import { allowAnyOrigin, originOf, sendBytes, sendJson } from './exchange';
import { mediaFor } from '../media';
import { NEARBY_PATH, nearby } from './nearby';
import { PlannedReplies } from './planned-replies';
import { RequestLog } from './request-log';
import { Room } from './room';
import { SERVICE_PATH, answerService } from './service';

/** Where buyers open the app. Browsers look for such names on their own machine. */
export const BUYERS_HOST = 'buyers.localhost';

/** How the demo organisation is started. */
export interface DemoSettings {
  /** 0 takes any free port. */
  port: number;
  host?: string;
  /** Opens the control API for tests. */
  control?: boolean;
  /** Called with each request that the contract doesn't allow. */
  onFault?: (fault: string) => void;
}

/** The demo organisation: the app's files, the web service and everything around it, on one port. */
export class Demo implements Context {
  readonly planned = new PlannedReplies();
  readonly log: RequestLog;
  readonly room: Room;
  private readonly events = new EventEmitter<{ unit: [Unit] }>();
  private readonly server: Server;
  private readonly socketKey = process.env['SOCKET_KEY'] ?? randomBytes(64).toString('hex');
  private current = new World(this.events);

  constructor(readonly settings: DemoSettings) {
    this.log = new RequestLog(settings.onFault);
    this.server = createServer((request, response) => {
      this.answer(request, response).catch((error: unknown) => this.fail(response, error));
    });
    // Longer than clients keep an idle connection, so that none is closed under a request.
    this.server.keepAliveTimeout = 600_000;
    this.room = new Room(this.server, this.socketKey);
    this.events.on('unit', (unit) => this.room.tell(unit));
  }

  /** The records behind all replies. */
  get world(): World {
    return this.current;
  }

  /** Listens, and returns the port. Rejects when the port is taken or a count of the records is wrong. */
  async start(): Promise<number> {
    const wrong = wrongCounts(this.world);
    if (wrong.length) throw new Error(`its records are inconsistent (${wrong.join('; ')}).`);
    return new Promise((resolve, reject) => {
      this.server.once('error', reject);
      this.server.listen(this.settings.port, this.settings.host, () =>
        resolve((this.server.address() as AddressInfo).port),
      );
    });
  }

  /** The first state again, with an empty log. */
  reset(): void {
    this.current.close();
    this.current = new World(this.events);
    this.planned.clear();
    this.room.control({ refuse: false });
    this.log.clear();
  }

  async stop(): Promise<void> {
    this.current.close();
    this.planned.clear();
    this.server.closeAllConnections();
    await this.room.close();
  }

  private async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const url = new URL(`http://demo${request.url ?? '/'}`);
    const path = url.pathname;
    if (path.startsWith(CONTROL_PATH)) return answerControl(this, request, response, url);
    allowAnyOrigin(response);
    if (request.method === 'OPTIONS') return void response.writeHead(204).end();
    if (path.startsWith(SERVICE_PATH)) return answerService(this, request, response, path);
    if (path === '/settings.json') return sendJson(request, response, this.appSettings(request));
    if (path === NEARBY_PATH) return sendJson(request, response, nearby(this, url.searchParams));
    if (path === DOCUMENT_PATH)
      return sendBytes(request, response, await documentFor(this, url.searchParams));
    if (path.startsWith('/media/')) return this.answerMedia(request, response, url);
    return answerApp(request, response, path);
  }

  private async answerMedia(request: IncomingMessage, response: ServerResponse, url: URL) {
    const kept = this.world.uploads.find(url.pathname.split('/').pop() ?? '');
    const found = kept
      ? { type: kept.type, body: kept.bytes }
      : await mediaFor(url.pathname, url.searchParams);
    if (!kept && found) response.setHeader('Cache-Control', 'public, max-age=600');
    sendBytes(
      request,
      response,
      found ?? { status: 404, type: 'text/plain', body: Buffer.alloc(0) },
    );
  }

  /** Tells the app that this very server is its organisation's service. */
  private appSettings(request: IncomingMessage) {
    const origin = originOf(request);
    return {
      SERVICE_BASE_URL: origin + SERVICE_PATH,
      DOC_VIEW_PATH: origin + DOCUMENT_PATH,
      MAP_URL: origin + NEARBY_PATH,
      MAP_SCRIPT: `${origin}/media/map-stand-in.js`,
      SOCKET_ENDPOINT: `${origin}/`,
      SOCKET_KEY: this.socketKey,
      // Under a name of their own, the browser keeps buyers apart from the staff.
      ...(request.headers.host?.startsWith(BUYERS_HOST) && { ORG_CODE: 'DEMO' }),
    };
  }

  private fail(response: ServerResponse, error: unknown): void {
    const unreadable = error instanceof URIError; // an address with half a letter in it
    if (!unreadable) console.error(error);
    if (!response.headersSent) response.writeHead(unreadable ? 400 : 500);
    response.end();
  }
}
