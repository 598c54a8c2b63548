import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { faultsOf } from '../contract/kinds';
import { longDay, moment } from '../records/calendar';
import { idOf } from '../records/chance';
import { isOverdue, openTasks } from '../records/lead';
import { EMPTY_GUID } from '../records/lead-filter';
import { World } from '../records/world';
import { endpointOf } from '.';

interface Group {
  Key: number;
  Count: number;
  Tasks: { Id: string; Title: string }[];
}
interface Answer {
  Code?: string;
  Error?: { Code: string; CustomMessages: { Type: number | null }[] };
  LeadsLists: Group[];
  TaskLists: Group[];
  UnlinkedActions: { Id: string }[];
  [field: string]: unknown;
}

const [DANA, ROSA] = [idOf('lead', 1), idOf('lead', 5)];
let world: World;
beforeEach(() => void (world = new World(new EventEmitter())));
afterEach(() => world.close());

const demo = () => world.organisations.get('DEMO')!;

function ask(name: string, body: Record<string, unknown>, user = 'ann'): Answer {
  const endpoint = endpointOf(name)!;
  expect(faultsOf(endpoint.fields, body)).toEqual([]);
  const person = world.people.byName(`${user}@demo.test`);
  const session = { person, organisation: demo(), prospect: false };
  return endpoint.answer(body as never, { world, session, bearer: '', language: 0 }) as Answer;
}

const counts = (groups: Group[]) => groups.map(({ Count }) => Count);
const listed = (Filter = {}, user = 'ann') =>
  counts(
    ask('LeadList', { PageIndex: 1, FilterLastUpdate: 0, ViewType: 'List', Filter }, user)
      .LeadsLists,
  );
const total = (Filter = {}, user = 'ann') => listed(Filter, user).reduce((a, b) => a + b);
const history = (Filter: object) => ask('TaskListForLead', { BuyerId: DANA, Filter });
const detail = (BuyerId = DANA) => ask('LeadDetail', { BuyerId });

describe('at the start', () => {
  it('the lists have the lengths that tests rely on', () => {
    expect(listed()).toEqual([25, 25, 10]);
    expect(total({}, 'grace')).toBe(144);
    const byProject = [1, 2, 3, 4, 5, 6, 7].map((n) => total({ Property: [idOf('project', n)] }));
    expect(byProject).toEqual([24, 8, 6, 6, 6, 5, 4]);
    expect(
      [{ Agent: [EMPTY_GUID] }, { Tag: [EMPTY_GUID] }, { Tag: ['F1'] }].map((filter) =>
        total(filter),
      ),
    ).toEqual([7, 2, 1]);
  });

  it.each([
    ['Ann Lee', 5, 5],
    ['Ben Tan', 5, 5],
    ['Cara Lim', 3, 2],
  ])('%s has %i overdue tasks and %i for today', (name, overdue, today) => {
    const own = world.leadsOf(demo()).all.filter(({ agent }) => agent?.name === name);
    const due = own.flatMap(openTasks).filter(({ start }) => start < moment(1));
    expect([due.filter(isOverdue).length, due.length]).toEqual([overdue, overdue + today]);
  });

  it('Dana Koh has 45 tasks, 30 remarks and 40 events over eight days', () => {
    expect(counts(history({ PageIndex: 1 }).TaskLists)).toEqual([10, 5, 5, 25]);
    expect(counts(history({ AllRemarks: true }).TaskLists)).toEqual([30]);
    const pages = [1, 2, 3].map((PageIndex) => history({ LifeCycleEvents: true, PageIndex }));
    const days = pages.flatMap((page) => page.TaskLists ?? []).filter(({ Key }) => Key === 4);
    expect(days.flatMap(({ Tasks }) => Tasks)).toHaveLength(40);
    expect(pages[2]?.Code).toBe('2');
  });
});

it.each([
  ['the stage that it has', DANA, 'S3', false, undefined, 'S3'],
  ['another stage', DANA, 'S4', false, undefined, 'S4'],
  ['the lost stage', DANA, 'S7', false, null, 'S3'],
  ['the lost stage, confirmed', DANA, 'S7', true, undefined, 'S7'],
  ['a blocked lead, confirmed', ROSA, 'S2', true, 1, 'S1'],
])('a move: %s', (_, BuyerId, StageId, Confirm, objection, after) => {
  const reply = ask('UpdateStage', { lstStageUpdateRequest: [{ BuyerId, StageId }], Confirm });
  expect(reply.Error?.CustomMessages[0]?.Type).toBe(objection);
  expect(detail(BuyerId)['StageId']).toBe(after);
});

it('asks about a known phone number, but not when a lead keeps its own', () => {
  const form = { Name: 'Kim Roe', Mobile: '+65 91234567' };
  expect(ask('AddLeads', { Leads: [form] }).Code).toBe('100');
  const { LeadId } = ask('AddLeads', { Leads: [{ ...form, Duplicate: true }] });
  const BirthDate = '1988-3-5';
  expect(ask('UpdateLeads', { Leads: [{ ...form, Id: LeadId, BirthDate }] }).Code).toBeUndefined();
  expect(detail(LeadId as string)['BirthDate']).toBe('1988-03-05T00:00:00');
});

it('a lead that names no agent belongs to whoever adds it, also to the portal’s user', () => {
  const form = { Name: 'Kim Roe' };
  const Id = ask('AddLeads', { Leads: [form] }, 'pat')['LeadId'] as string;
  const { AgentId } = detail(Id);
  expect(AgentId).toBe(world.people.portal.agent);
  ask('UpdateLeads', { Leads: [{ ...form, Id, AgentId }] }, 'pat');
  expect(detail(Id)['AgentId']).toBe(AgentId);
});

it('warns of a fourth task within one hour, and saves it when told to', () => {
  const form = {
    BuyerId: DANA,
    Type: 13,
    Title: 'x',
    Date: longDay(moment(3)),
    StartTime: '10:20',
  };
  expect(ask('AddTask', form).Error?.Code).toBe('103');
  ask('AddTask', { ...form, Duplicate: true });
  expect(counts(history({ PageIndex: 1 }).TaskLists)).toEqual([10, 6, 5, 25]);
});

it('an accepted offer and the lead given after it enter the list', () => {
  const before = total({}, 'ben');
  ask('AcceptOfferedBuyer', { BuyerId: idOf('lead', 400) }, 'ben');
  expect(total({}, 'ben')).toBe(before + 2);
});
