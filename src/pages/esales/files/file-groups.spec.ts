import type { ProjectFile } from '#domain/projects/records/project-record';
import { fileGroupsOf } from './file-groups';

const file = (Title: string, more: Partial<ProjectFile> = {}) => ({ Title, Url: '', ...more });

describe('the files of a project', () => {
  it('are in groups by name, those without one last', () => {
    const files = ['', 'brochures', 'Others', 'Sales', 'Brochures', undefined].map((Groups) =>
      file('File', { Groups }),
    );
    expect(fileGroupsOf(files).map(({ Title, List }) => `${Title} ${List.length}`)).toEqual([
      'Brochures 1',
      'Sales 1',
      'brochures 1',
      'Others 3',
    ]);
  });

  it('begin with the featured ones, followed by number, first letter and arrival', () => {
    const [group] = fileGroupsOf([
      file('Apple', { OrderNo: 2 }),
      file(' beta', { OrderNo: 1 }),
      file('Star', { OrderNo: 9, IsFeature: true }),
      file('avocado', { OrderNo: 1 }),
      file('Alpha', { OrderNo: 1 }),
      file('Moon', { OrderNo: 3, IsFeature: true }),
      file(null as never, { OrderNo: 1 }),
    ]);
    const titles = group?.List.map(({ Title }) => Title);
    expect(titles).toEqual(['Star', 'Moon', null, 'avocado', 'Alpha', ' beta', 'Apple']);
  });
});
