import type { ServiceResponse } from '#core/models/service-response';
import { accepted } from './reply-codes';

it.each<[reply: unknown, isAccepted: boolean]>([
  [{ Code: 0 }, true],
  [{ Code: '1', Leads: [] }, false],
  [{ Leads: [] }, true],
  [
    { Code: null, Message: null, Error: { CustomMessage: { Title: 'No leads' } }, Leads: null },
    true,
  ],
  [{ Leads: [], Error: { Message: 'Not for you' } }, false],
  [{ Message: 'Not for you', Leads: null }, false],
  [{ error: 'from a proxy' }, false],
  [null, false],
])('takes %j for an answer: %s', (reply, isAccepted) => {
  const accept = () => accepted(reply as ServiceResponse);
  if (isAccepted) expect(String(accept().Code)).toBe('0');
  else expect(accept).toThrow();
});
