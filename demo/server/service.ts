import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Call, Endpoint, Reply } from '../contract/endpoint';
import { judge, readForm } from '../contract/judge';
import { endpointOf } from '../endpoints';
import { languageNumber } from '../records/dictionary';
import type { Organisation } from '../records/organisation';
import { type Session, sessionOf } from '../records/sessions';
import type { World } from '../records/world';
import type { Context } from './context';
import { originOf, sendJson } from './exchange';
import type { PlannedReply } from './planned-replies';
import { Unreadable, fieldsOf } from './request-body';
import type { RequestLog } from './request-log';

/** Where the service lives. */
export const SERVICE_PATH = '/820/api/';

const TROUBLE = 'There was an error in processing this request.';
const NO_ENDPOINT = { text: 'there is no such endpoint', harmless: false };
const SIGNED_OUT: Reply = { Code: '10', Message: 'Your session has ended. Please sign in again.' };

/** Answers one request to the web service, and notes it. */
export async function answerService(
  context: Context,
  request: IncomingMessage,
  response: ServerResponse,
  path: string,
): Promise<void> {
  const name = decodeURIComponent(path.slice(SERVICE_PATH.length)).trim();
  const plan = context.planned.planFor(name);
  const reply = await answer(context, request, name, plan && insteadOf(plan));
  await plan?.ready;
  if (plan?.fail === 0) breakOff(response);
  else if (plan?.fail) sendJson(request, response, { Message: 'Out of order' }, plan.fail);
  else sendJson(request, response, complete({ ...reply, ...plan?.reply }, name, originOf(request)));
}

/** Drops the connection in the middle of a reply. Before its first byte, a browser would silently send the request again. */
function breakOff(response: ServerResponse): void {
  response.writeHead(200, { 'Content-Length': 2 }).write('{', () => response.destroy());
}

/** Codes of replies to a request that was carried out. */
const DONE = ['0', '300', '301'];

/** A planned failure or refusal replaces the endpoint's work; other planned replies are merged into its reply. */
function insteadOf({ fail, reply }: PlannedReply): Reply | undefined {
  const refused = reply?.['Code'] !== undefined && !DONE.includes(reply['Code'] as string);
  return fail !== undefined || refused ? {} : undefined;
}

/** The reply to a request; a planned one stands in for the endpoint's own. */
async function answer(
  { log, world }: Context,
  request: IncomingMessage,
  name: string,
  planned: Reply | undefined,
): Promise<Reply> {
  const { endpoint, sent, trouble } = await hear(log, request, name);
  if (planned) return planned;
  const session = endpoint && sessionFor(endpoint, sent, world);
  if (endpoint && !session) return SIGNED_OUT;
  if (!session || trouble) return { Code: '1', Message: trouble ?? TROUBLE };
  return endpoint.answer(sent as never, callOf(request, world, session, sent));
}

/** A request as it was understood. */
interface Heard {
  endpoint?: Endpoint;
  sent: Record<string, unknown>;
  /** Why it can't be answered. */
  trouble?: string;
}

/** Reads, judges and notes a request. */
async function hear(log: RequestLog, request: IncomingMessage, name: string): Promise<Heard> {
  const { headers } = request;
  const endpoint = endpointOf(name);
  try {
    const { fields, form } = await fieldsOf(request);
    const sent = endpoint && form ? readForm(endpoint, fields) : fields;
    const faults = endpoint ? judge(endpoint, sent, form) : [NO_ENDPOINT];
    log.add(
      name,
      headers,
      sent,
      faults.map((fault) => fault.text),
    );
    return {
      endpoint,
      sent,
      trouble: faults.every((fault) => fault.harmless) ? undefined : TROUBLE,
    };
  } catch (error) {
    if (!(error instanceof Unreadable)) throw error;
    log.add(name, headers, null, [error.message]);
    return { sent: {}, trouble: error.message };
  }
}

const callOf = (
  { headers }: IncomingMessage,
  world: World,
  session: Session,
  sent: Record<string, unknown>,
): Call => ({
  world,
  session,
  bearer: /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ?? '',
  language: languageNumber(sent['Language']),
});

/** Who asks. Endpoints without a user record get an anonymous visitor. */
function sessionFor({ way }: Endpoint, sent: Record<string, unknown>, world: World) {
  const device = String(sent['Identifier']);
  const nobody = (organisation: Organisation | undefined): Session | undefined =>
    organisation && { person: world.people.visitorOn(device), organisation, prospect: true };
  if (way !== 'user') return nobody(world.organisations.get('DEMO'));
  if (sent['UserType'] === 4)
    return sent['OrgName'] === 'DEMO' ? nobody(world.organisations.get('DEMO')) : undefined;
  return sessionOf(world.people, world.organisations, sent);
}

/** The envelope around a reply, with media addresses on the host that the app has called. */
function complete(reply: Reply, name: string, origin: string): string {
  const whole = name === 'LoginLocale' ? reply : { Code: '0', Message: '', ...reply };
  return JSON.stringify(whole).replaceAll('"/media/', `"${origin}/media/`);
}
