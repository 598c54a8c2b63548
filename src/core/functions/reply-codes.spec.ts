import type { ServiceResponse } from '#core/models/service-response';
import { accepted, answered, readZeroState, RefusedError, refusalText } from './reply-codes';

const EMPTY = { Code: null, Message: null, Error: null, CustomMessages: [], CustomMessage: null };

/** Whether a reply is taken for the record, and for the list, that was asked for. */
it.each<[reply: unknown, asRecord: boolean, asList: boolean]>([
  [{ Code: 0 }, true, true],
  [{ Code: 2, Leads: null }, false, true],
  [{ Code: '1', Leads: [] }, false, false],
  [{ Code: '1', Error: { Code: '2' } }, false, true],
  [{ Leads: [] }, true, true],
  [{ ...EMPTY, Leads: null }, false, true],
  [{ ...EMPTY, Error: { CustomMessage: { Title: 'No leads' } }, Leads: null }, false, true],
  [{ Result: 'success', Leads: null }, false, true],
  [{ Result: 'fail', Leads: null }, false, false],
  [{ Leads: [], Error: { Message: 'Not for you' } }, false, false],
  [{ Message: 'Not for you', Leads: null }, false, false],
  [{ Leads: null, Error: { CustomMessages: [{ Body: 'Not for you' }] } }, false, false],
  [{ error: 'from a proxy' }, false, false],
  [null, false, false],
])('takes %j for a record: %s, for a list: %s', (reply, asRecord, asList) => {
  const list = (reply: ServiceResponse) =>
    answered<ServiceResponse & { Leads?: null }>(reply, 'Leads');
  for (const [read, isTaken] of [
    [accepted, asRecord],
    [list, asList],
    [answered, asList],
  ] as const) {
    const take = () => read(reply as ServiceResponse);
    if (isTaken) expect(take().Code).toBeTruthy();
    else expect(take).toThrow(RefusedError);
  }
});

it('takes any null for "none", but where a list is named, only its own', () => {
  const reply = { ...EMPTY, Count: null } as unknown as ServiceResponse & { Leads?: null };
  expect(answered(reply).Code).toBe('0');
  expect(() => answered(reply, 'Leads')).toThrow(RefusedError);
});

it.each([
  [{ Code: '2' }, []],
  [{ Code: '0', Leads: null }, []],
  [{ Code: '0' }, undefined],
])('lists for %j: %j', (reply: ServiceResponse & { Leads?: null }, leads) => {
  expect(answered(reply, 'Leads').Leads).toEqual(leads);
});

it.each([
  { reply: { Code: null, Error: { Code: 2, Message: 'None' } }, code: '2', message: 'None' },
  { reply: { Message: 'No leads', Error: { Code: '2' } }, code: '2', message: 'No leads' },
  { reply: { Code: '21', Error: { Code: '2', Message: 'None' } }, code: '21', message: undefined },
  { reply: { Error: { Code: '1', Message: 'Not for you' } }, code: undefined, message: undefined },
])('reads from $reply that there is nothing to show', ({ reply, code, message }) => {
  const read = reply as unknown as ServiceResponse;
  readZeroState(read);
  expect([read.Code, read.Message]).toEqual([code, message]);
});

it('has no words for a refusal without a message', () => {
  const reply = { Code: '1', Message: null } as unknown as ServiceResponse;
  expect(refusalText(new RefusedError(reply))).toBeUndefined();
});
