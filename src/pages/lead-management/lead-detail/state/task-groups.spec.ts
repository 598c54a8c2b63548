import { groupsOf, type LoadedGroup, mergeEvents, mergeTasks } from './task-groups';

const group = (Key: number, Count: number, ids: string, more = {}): LoadedGroup => ({
  Key,
  Count,
  Order: Key,
  Tasks: [...ids].map((Id) => ({ Id, Type: 13, BuyerId: 'L1' })),
  ...more,
});
const outline = (groups: LoadedGroup[]) =>
  groups.map(({ Key, Title, Tasks }) => `${Title ?? Key}:${Tasks.map(({ Id }) => Id).join('')}`);

describe('pages of tasks', () => {
  const existing = mergeTasks([], [group(5, 4, 'cd'), group(0, 3, 'ab')]);

  it('join by key, whatever the order of the reply, and no task comes twice', () => {
    const merged = mergeTasks(existing, [group(5, 5, 'def'), group(0, 3, 'g')]);
    expect(outline(merged)).toEqual(['0:abg', '5:cdef']);
    expect(merged[0]?.Tasks[0]).toBe(existing[0]?.Tasks[0]);
  });

  it('take missing lists as empty, a missing key as 0, and a refusal as a failure', () => {
    expect(groupsOf({ Code: '0', TaskLists: null })).toEqual([]);
    expect(groupsOf({ Code: '2', TaskLists: [group(5, 9, 'e')] })).toEqual([]);
    expect(groupsOf({ Code: '0', Error: { Code: '2', Message: 'None' } })).toEqual([]);
    expect(outline(groupsOf({ Code: '0', TaskLists: [{ Tasks: null }] }))).toEqual(['0:']);
    expect(() => groupsOf({ Code: '1', Error: { Code: '1', Message: 'No' } })).toThrow('No');
  });
});

it('a page of the life cycle goes on with the last day and with the previous interest', () => {
  const day = (Title: string, ids: string) => group(4, 9, ids, { Title });
  const existing = [day('Tue', 'ab'), day('Mon', 'c'), group(3, 2, 'x')];
  const page = [group(3, 2, 'y'), day('Mon', 'd'), day('Sun', 'e')];
  expect(outline(mergeEvents(existing, page))).toEqual(['Tue:ab', 'Mon:cd', '3:xy', 'Sun:e']);
});
