import { type Socket, io } from 'socket.io-client';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { idOf } from '../records/chance';
import { UnitStatus } from '../records/unit-status';
import { Demo } from './demo';
import type { LogEntry } from './request-log';

type Json = Record<string, unknown> & { Code: string };
type Ask = <T = Json>(endpoint: string, body?: object) => Promise<T & { Code: string }>;

const demo = new Demo({ port: 0, host: '127.0.0.1', control: true });
const HARBOUR = idOf('project', 1);
let origin: string;

beforeAll(async () => {
  origin = `http://127.0.0.1:${await demo.start()}`;
});
beforeEach(() => demo.reset());
afterAll(() => demo.stop());

const post = (path: string, body: object) =>
  fetch(origin + path, { method: 'POST', body: JSON.stringify(body) });
const ask: Ask = async (endpoint, body = {}) =>
  (await (await post(`/820/api/${endpoint}`, body)).json()) as never;
const control = (action: string, body: object = {}) => post(`/control/${action}`, body);
const log = async (query = '') =>
  (await (await fetch(`${origin}/control/log${query}`)).json()) as LogEntry[];

const signIn = (UserName: string, OrgName: string | null = null, Password = 'Norvale-1') =>
  ask<{ Token: string; Custom: unknown[] }>('authenticate', {
    UserName,
    Password,
    OrgName,
    Ver: '1',
  });

/** The user record that the app lays over every request. */
async function userRecord(name: string, OrgName = 'DEMO') {
  const { Token } = await signIn(name, OrgName);
  const device = { Identifier: 'd1', DeviceType: 2, DeviceOs: 2, Ver: '1' };
  return { UserName: name, Password: Token, OrgName, OrgDisplayName: 'Demo', ...device };
}
async function as(name: string, organisation?: string): Promise<Ask> {
  const user = await userRecord(name, organisation);
  return (endpoint, body = {}) => ask(endpoint, { ...body, ...user });
}

describe('sign-in', () => {
  it.each([
    ['ann@demo.test', null, 'wrong', '10'],
    ['nobody@demo.test', null, 'Norvale-1', '10'],
    ['ben@demo.test', 'MINI', 'Norvale-1', '10'],
    ['ann@demo.test', null, 'Norvale-1', '11'],
    ['Ann@demo.test ', 'DEMO', 'Norvale-1', '0'],
    ['ben@demo.test', null, 'Norvale-1', '0'],
    ['cho@safe.test', null, 'Norvale-1', '20'],
    ['dee@safe.test', null, 'Norvale-1', '21'],
  ])('%s in %s with %s gets %s', async (name, organisation, password, code) => {
    const { Code, Token } = await signIn(name, organisation, password);
    expect(Code).toBe(code);
    expect(Boolean(Token)).toBe(['0', '20', '21'].includes(code));
  });

  it('asks for the second step with each sync until the right code was sent', async () => {
    const dee = await as('dee@safe.test', 'SAFE');
    const sync = () =>
      dee('SyncSettings', { LastDateSync: null, ListPropertyIds: [], IsSyncPropertyList: false });
    await dee('Validate2FA', { Pin: '000000' });
    expect((await sync()).Code).toBe('21');
    await dee('Validate2FA', { Pin: '123456' });
    expect((await sync()).Code).toBe('0');
  });

  it('ends the old token when the password changes', async () => {
    const ben = await as('ben@demo.test');
    const NewPassword = 'Better-than-1';
    const change = { NewPassword, ConfirmPassword: NewPassword, CurrentPassword: 'Norvale-1' };
    expect((await ben('ChangePassword', change)).Code).toBe('0');
    expect((await ben('AgentList')).Code).toBe('10');
    expect((await signIn('ben@demo.test', null, NewPassword)).Code).toBe('0');
  });
});

describe('one store of records', () => {
  it('shows a hold in every reply and notifies the room', async () => {
    const [ann, ben] = await Promise.all([as('ann@demo.test'), as('ben@demo.test')]);
    const about = { PropertyId: HARBOUR, Filter: { Status: [UnitStatus.ON_HOLD] } };
    const unit = demo.world.units
      .of(demo.world.projects.get(HARBOUR) as never)
      .find((one) => one.name === 'Lot 1');
    const UnitId = unit?.id ?? '';
    const details = (who: Ask) =>
      who<{ Unit: { UnitHoldStatusDet: object } }>('getunitdetails', {
        UnitId,
        Filter: {},
        Sort: {},
      });
    const seen = async () => {
      const { SitePlans } = await ben<{ SitePlans: { Id: string }[] }>('getSiteAndStackplanList', {
        PropertyId: HARBOUR,
      });
      const Filter = { ...about.Filter, PageSize: 400, PageIndex: 1, UnitName: 'Lot 1' };
      const replies = await Promise.all([
        ben('getunitinfolist', { ProjectId: HARBOUR, Filter, Sort: { Field: '1', Order: '1' } }),
        ben('getunitstable', about),
        ben('GetUnitsForSiteplan', { ...about, SiteplanId: SitePlans[0]?.Id }),
      ]);
      return replies.map((reply) => JSON.stringify(reply).includes(UnitId));
    };
    const { SOCKET_KEY } = (await (await fetch(`${origin}/settings.json`)).json()) as Json;
    const socket = io(origin, { transports: ['websocket'], auth: { token: SOCKET_KEY } });
    const { update } = await joined(socket);

    expect(await seen()).toEqual([false, false, false]);
    expect((await ann('unitstatusupdate', { UnitId, StatusId: 200 })).Code).toBe('0');
    expect(await seen()).toEqual([true, true, true]);
    expect(await update).toMatchObject({ PropertyId: HARBOUR, UnitId });
    expect((await details(ann)).Unit.UnitHoldStatusDet).toMatchObject({
      AgentName: '',
      ShowUnHoldButton: true,
      TotalUnitsOnHold: 3,
    });
    expect((await details(ben)).Unit.UnitHoldStatusDet).toMatchObject({
      AgentName: 'Ann Lee',
      ShowUnHoldButton: false,
    });
    expect((await ben('unitstatusupdate', { UnitId, StatusId: 441850000 })).Code).toBe('1');
    expect(await log('?faults=1')).toEqual([]);
    socket.disconnect();
  });

  it('gives an upload back byte for byte', async () => {
    const bytes = Uint8Array.from({ length: 70_000 }, (_, i) => i % 251);
    const form = new FormData();
    form.append('name', 'Hello');
    form.append('File', new Blob([bytes], { type: 'image/png' }), 'me.png');
    for (const [name, value] of Object.entries(await userRecord('ben@demo.test')))
      form.append(name, String(value));
    const sent = await fetch(`${origin}/820/api/UploadProfilePhoto`, {
      method: 'POST',
      body: form,
    });
    const { Message } = (await sent.json()) as { Message: string };
    expect(Message.startsWith(origin)).toBe(true);
    expect(new Uint8Array(await (await fetch(Message)).arrayBuffer())).toEqual(bytes);
    expect(await log('?faults=1')).toEqual([]);
  });
});

describe('who may do what', () => {
  const [lead, held] = [idOf('lead', 1), idOf('unit', 10_000 + 14 * 6 + 3)];
  const prospect: Ask = (endpoint, body = {}) =>
    ask(endpoint, {
      ...{ UserType: 4, OrgName: 'DEMO', OrgDisplayName: 'Demo Homes' },
      ...{ Identifier: 'd1', DeviceType: 2, DeviceOs: 2, Ver: '1' },
      ...body,
    });

  it('tells a prospect of a held unit, but not whose it is', async () => {
    const about = { UnitId: held, Filter: {}, Sort: {} };
    const ann = await as('ann@demo.test');
    expect(JSON.stringify(await ann('getunitdetails', about))).toContain('Ben Tan');
    const reply = JSON.stringify(await prospect('getunitdetails', about));
    expect(reply).toContain(String(UnitStatus.ON_HOLD));
    expect(reply).not.toContain('Ben Tan');
  });

  it.each([
    ['GetUnitInterestList', '1', { UnitId: held }],
    ['LeadDetail', '1', { BuyerId: lead }],
    ['GetBookingDetails', '1', { UnitId: held }],
    ['GetBookingDetails', '1', { BookingId: idOf('booking', 7) }],
    ['CancelApprovedBooking', '1', { BookingId: idOf('booking', 7) }],
    ['BookingSearch', '1', { SearchOption: { BookingId: 'R-0007', Email: 'dana@x.test' } }],
    ['GetMarketplacePropertiesV2', '1', {}],
    ['GetBookingSalesRep', '1', {}],
    ['sendEmail2', '0', { FileId: '', Message: '', PropertyId: HARBOUR, Address: [] }],
  ])('answers a prospect who asks for %s with %s', async (endpoint, code, body) => {
    expect((await prospect(endpoint, body)).Code).toBe(code);
  });

  it('lets a prospect pay for her own booking and open its documents, and no others', async () => {
    const unit = demo.world.units
      .of(demo.world.projects.get(HARBOUR) as never)
      .find(({ name }) => name === '#08-03')!;
    const BookingInfo = { ActionCode: 'RESERVE', PropertyId: HARBOUR, Unitid: unit.id };
    const more = { Price: 9, Discount: 0, Buyers: [{ Name: 'Vera Stone' }] };
    await prospect('RequestBooking', { BookingInfo: { ...BookingInfo, ...more } });
    const receipt = { BookingId: demo.world.bookings.ofUnit(unit)?.id, TemplateId: 'receipt' };
    const ann = await as('ann@demo.test');
    for (let i = 0; i < 2; i++) await ann('GenerateBookingDoc', receipt);
    const versions = (Identifier: string) =>
      prospect<{ Documents?: { Id: string }[] }>('BookingDocumentVersions', {
        ...receipt,
        Identifier,
      });
    const own = (await versions('d1')).Documents?.[0]?.Id ?? '';
    expect((await versions('d2')).Code).toBe('1');
    const payment = { BookingId: receipt.BookingId, SendEmail: false };
    expect(await prospect('RequestOnlinePayment', payment)).toMatchObject({
      Message: 'There is nothing to pay online.',
    });

    const open = async (docId: string) => {
      const link = new URLSearchParams({ org: 'DEMO', username: '', password: '', docId });
      link.set('propertyId', HARBOUR);
      return (await fetch(`${origin}/610docgen/dlFilePDF.aspx?${link}`)).status;
    };
    const ofOthers = idOf('file', 800_004);
    const guessed = own.replace(/.$/, (last) => (last === '0' ? '1' : '0'));
    expect(await Promise.all([own, ofOthers, guessed].map(open))).toEqual([200, 403, 403]);
    expect(await log('?faults=1')).toEqual([]);
  });

  it.each([
    ['AddLeads', { Leads: [{ Name: 'Kim Roe' }] }],
    ['UpdateStatus', { Leads: [], Confirm: false }],
    ['ReassignBuyer', { Leads: [], Confirm: false }],
    ['DeleteLeads', { Leads: [] }],
    ['AddTask', { BuyerId: lead, Type: 13, Title: 'x' }],
  ])('%s needs a right', async (endpoint, body) => {
    const [ann, hana] = await Promise.all([as('ann@demo.test'), as('hana@view.test', 'VIEW')]);
    expect((await hana(endpoint, body))['Message']).toContain('not allowed');
    expect((await ann(endpoint, body))['Message']).not.toContain('not allowed');
  });
});

/** Joins the project's room, and returns the promise of its next update. */
async function joined(socket: Socket): Promise<{ update: Promise<unknown> }> {
  await new Promise((done) => socket.once('connect', () => done(undefined)));
  const update = new Promise((done) => socket.once('UnitUpdate', done));
  socket.emit('join', HARBOUR);
  return { update };
}

describe('the app’s addresses', () => {
  it.each(['//', '/project-detail/no.7', '/reset-password/ann@demo.test'])(
    'answers %s as it answers the start page',
    async (path) => {
      const [start, other] = await Promise.all([fetch(`${origin}/`), fetch(origin + path)]);
      expect([other.status, await other.text()]).toEqual([start.status, await start.text()]);
    },
  );

  it('has no page in place of a missing script', async () => {
    expect((await fetch(`${origin}/chunk-GONE1234.js`)).status).toBe(404);
  });
});

describe('the judge', () => {
  const page = { PageIndex: 1, PageSize: 3 };
  it.each([
    ['an unknown name', 'Anouncements', { Filter: page }, '1', 'no such endpoint'],
    ['a missing field', 'Announcements', {}, '1', 'Filter is missing'],
    [
      'a wrong type',
      'Announcements',
      { Filter: { ...page, PageSize: '3' } },
      '1',
      'Filter.PageSize must be',
    ],
    [
      'a field that nobody reads',
      'Announcements',
      { Filter: page, Extra: 1 },
      '0',
      'Extra is not known',
    ],
  ])('notes %s', async (_, endpoint, body, code, fault) => {
    const ben = await as('ben@demo.test');
    expect((await ben(endpoint, body)).Code).toBe(code);
    const faulty = await log('?faults=1');
    expect(faulty.map((entry) => entry.fault)).toEqual([expect.stringContaining(fault)]);
  });

  it('notes a missing user record and answers as to somebody signed out', async () => {
    expect((await ask('AgentList')).Code).toBe('10');
    expect((await log('?faults=1'))[0]?.fault).toContain('Password is missing');
  });

  it('refuses a body that is nested too deeply', async () => {
    const body = `{"Filter":${'['.repeat(50_000)}${']'.repeat(50_000)}}`;
    const reply = await fetch(`${origin}/820/api/Announcements`, { method: 'POST', body });
    expect(await reply.json()).toMatchObject({
      Code: '1',
      Message: 'The body is nested too deeply.',
    });
  });

  it('keeps no secret', async () => {
    const ben = await as('ben@demo.test');
    await ben('Validate2FA', { Pin: '123456' });
    const { Password } = await userRecord('ben@demo.test');
    const text = JSON.stringify(await log());
    for (const secret of ['Norvale-1', '123456', Password]) expect(text).not.toContain(secret);
  });
});

describe('the control API', () => {
  const endpoint = 'LoginLocale';
  const locale = () => post('/820/api/LoginLocale', { language: 0 });

  it('fails, drops and replaces the next replies only', async () => {
    await control('next', { endpoint, fail: 500 });
    await control('next', { endpoint, fail: 0 });
    await control('next', { endpoint, reply: { lbl_Login: 'Hi' } });
    expect((await locale()).status).toBe(500);
    await expect(locale().then((reply) => reply.text())).rejects.toThrow();
    const [changed, plain] = [
      await (await locale()).json(),
      await (await locale()).json(),
    ] as Json[];
    expect(changed).toEqual({ ...plain, lbl_Login: 'Hi' });
    expect(plain?.['lbl_Login']).toBe('Sign in');
  });

  it('changes nothing when the planned reply is a refusal', async () => {
    const ben = await as('ben@demo.test');
    await control('next', { endpoint: 'CheckOut', reply: { Code: '1', Message: 'Not now' } });
    expect(await ben('CheckOut')).toMatchObject({ Code: '1', Message: 'Not now' });
    expect(await ben('IsOnline')).toMatchObject({ AgentLists: [{ IsOnline: true }] });
  });

  it('keeps a reply pending until it is released', async () => {
    await control('next', { endpoint, pending: true });
    let here = false;
    const reply = locale().then(() => (here = true));
    await expect.poll(async () => (await log(`?endpoint=${endpoint}`)).length).toBe(1);
    expect(here).toBe(false);
    await control('release', { endpoint });
    await reply;
  });

  it('keeps no reply pending whose request comes after the release', async () => {
    await control('next', { endpoint, pending: true });
    await control('release', { endpoint });
    expect((await locale()).status).toBe(200);
  });

  it('is closed unless the start opened it', async () => {
    const shut = new Demo({ port: 0, host: '127.0.0.1' });
    const port = await shut.start();
    expect((await fetch(`http://127.0.0.1:${port}/control/log`)).status).toBe(403);
    await shut.stop();
  });
});
