import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Context } from './context';
import { sendJson } from './exchange';
import { fieldsOf } from './request-body';
import type { Room } from './room';

/** Where the control API is. */
export const CONTROL_PATH = '/control/';

/** The demo as tests control it. */
interface Controlled extends Context {
  readonly settings: { control?: boolean };
  readonly room: Room;
  reset(): void;
}

const isLocal = (address = '') => /^(::ffff:)?127\.|^::1$/.test(address);

/** The API for tests: open only to this machine, and only when the start switched it on. */
export async function answerControl(
  demo: Controlled,
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
): Promise<void> {
  const action = url.pathname.slice(CONTROL_PATH.length);
  if (!demo.settings.control || !isLocal(request.socket.remoteAddress))
    return sendJson(request, response, { error: 'The control API is closed.' }, 403);
  if (request.method === 'GET' && action === 'log') {
    const { searchParams } = url;
    const found = demo.log.list(searchParams.get('endpoint'), searchParams.get('faults') === '1');
    return sendJson(request, response, found);
  }
  const { fields: sent } = await fieldsOf(request);
  const done = request.method === 'POST' && act(demo, action, sent);
  sendJson(request, response, done ? {} : { error: 'There is no such action.' }, done ? 200 : 404);
}

function act(demo: Controlled, action: string, sent: Record<string, unknown>): boolean {
  const endpoint = typeof sent['endpoint'] === 'string' ? sent['endpoint'] : '';
  if (action === 'next' && endpoint) demo.planned.next({ ...sent, endpoint });
  else if (action === 'release' && endpoint) demo.planned.release(endpoint);
  else if (action === 'socket') demo.room.control(sent);
  else if (action === 'reset') demo.reset();
  else if (action === 'clear-log') demo.log.clear();
  else return false;
  return true;
}
