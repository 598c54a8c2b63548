import { groupPropertyList } from './project-choices';

const project = (Id: number, AdditionalInfo?: string) => ({ Id, Name: `P${Id}`, AdditionalInfo });
/** Entries in short: "+3" is a ticked project or group. */
const short = (...list: Parameters<typeof groupPropertyList>) =>
  groupPropertyList(...list).map(({ value, checked }) => `${checked ? '+' : '-'}${value}`);

describe('groupPropertyList', () => {
  it('keeps one group flat, and compares ids as text', () => {
    expect(short([project(2, 'North'), project(1, 'North')], ['1'])).toEqual(['+2', '-1']);
  });

  it('ticks a group only when all its projects are ticked; groups that are numbers come first', () => {
    const projects = [project(1, 'North'), project(2, '20'), project(3, 'North'), project(4, '3')];
    expect(short(projects, [3])).toEqual(['+3', '+4', '+20', '+2', '-North', '+1', '-3']);
  });

  it('gives projects without a group one of their own, so that none is taken for a heading', () => {
    const entries = groupPropertyList([project(1, 'North'), project(2), project(3, '')], []);
    expect(entries.filter((entry) => !entry.parentId).map(({ text }) => text)).toEqual([
      'North',
      '-',
    ]);
  });
});
