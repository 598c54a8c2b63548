import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Reply } from '../contract/endpoint';
import type { Demo } from './demo';
import { sendJson } from './exchange';
import { fieldsOf } from './request-body';

/** Where the control API is. */
export const CONTROL_PATH = '/control/';

interface Plan {
  endpoint: string;
  times: number;
  delay?: number;
  hold?: boolean;
  fail?: number;
  reply?: Reply;
}

/** What is to happen to one reply. */
export interface PlannedReply {
  fail?: number;
  /** Laid over the real reply. */
  reply?: Reply;
  /** Settles when the reply may go. */
  ready: Promise<void>;
}

/** What tests asked for with the next replies. */
export class Control {
  private plans: Plan[] = [];
  private held: { endpoint: string; release: () => void }[] = [];

  next(plan: Partial<Plan> & { endpoint: string }): void {
    this.plans.push({ times: 1, ...plan });
  }

  /** Takes the oldest plan for an endpoint, as often as it was meant. */
  planFor(endpoint: string): PlannedReply | undefined {
    const plan = this.plans.find((one) => one.endpoint === endpoint);
    if (!plan) return undefined;
    plan.times -= 1;
    if (plan.times < 1) this.plans = this.plans.filter((one) => one !== plan);
    const { fail, reply } = plan;
    return { fail, reply, ready: this.wait(plan) };
  }

  release(endpoint: string): void {
    const go = this.held.filter((one) => one.endpoint === endpoint);
    this.held = this.held.filter((one) => one.endpoint !== endpoint);
    go.forEach((one) => one.release());
  }

  /** Forgets all plans and lets everything go. */
  clear(): void {
    this.plans = [];
    this.held.forEach((one) => one.release());
    this.held = [];
  }

  private wait({ endpoint, delay = 0, hold }: Plan): Promise<void> {
    if (hold) return new Promise((release) => this.held.push({ endpoint, release }));
    return new Promise((go) => setTimeout(go, delay));
  }
}

const isLocal = (address = '') => /^(::ffff:)?127\.|^::1$/.test(address);

/** The API for tests: open only to this machine, and only when the start switched it on. */
export async function answerControl(
  demo: Demo,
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

function act(demo: Demo, action: string, sent: Record<string, unknown>): boolean {
  const endpoint = typeof sent['endpoint'] === 'string' ? sent['endpoint'] : '';
  if (action === 'next' && endpoint) demo.control.next({ ...sent, endpoint });
  else if (action === 'release' && endpoint) demo.control.release(endpoint);
  else if (action === 'socket') demo.room.control(sent);
  else if (action === 'reset') demo.reset();
  else if (action === 'clear-log') demo.log.clear();
  else return false;
  return true;
}
