import { TestBed } from '@angular/core/testing';
import { SessionNumber } from '#core/account/session-number';
import { HttpService } from '#core/http/http.service';
import { GlobalService } from '#core/state/global.service';
import type { ProjectRecord } from '../records/project-record';
import { KeptProjects } from './kept-projects';
import { ProjectCache } from './project-cache';
import { storedProjects } from './stored-projects';

const named = (Id: string, Name = Id): ProjectRecord => ({ Id, Name });

describe('ProjectCache', () => {
  let cache: ProjectCache;

  const start = () => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: {} }] });
    cache = TestBed.inject(ProjectCache);
  };
  const keep = (...projects: ProjectRecord[]) => TestBed.inject(KeptProjects).replace(projects);
  const names = async () => (await cache.getProjectsFromLocalDB())?.map(({ Name }) => Name);

  beforeEach(start);

  it('loses nothing when changes overlap', async () => {
    await keep(named('a'), named('b'), named('c'));
    await Promise.all([
      cache.setProjectToLocalDB(named('a', 'A')),
      cache.removePropertyInLocalDBWithIds(['b']),
      cache.addMorePropertiesToLocalDB([named('d'), named('c', 'second'), named('d', 'second')]),
      cache.changeProjectInLocalDB('c', { Name: 'C' }),
      cache.setProjectToLocalDB(named('b', 'back again')),
    ]);
    expect(await names()).toEqual(['A', 'C', 'd']);
  });

  it('keeps single changes over a restart, however many there are', async () => {
    const ids = Array.from({ length: 30 }, (_, index) => `p${index}`);
    await keep(...ids.map((id) => named(id)));
    for (const id of ids.slice(0, 25)) await cache.setProjectToLocalDB(named(id, 'new'));
    start();
    expect(await names()).toEqual([...Array<string>(25).fill('new'), ...ids.slice(25)]);
  });

  it('knows a project by its id, be it a number or a text', async () => {
    await keep({ Id: 1, Name: 'a' }, { Id: 2, Name: 'b' });
    await cache.addMorePropertiesToLocalDB([named('1', 'second')]);
    await cache.updateNewProjectToDB(named('1', 'A'));
    start();
    await cache.removePropertyInLocalDBWithIds(['2']);
    expect(await names()).toEqual(['A']);
  });

  it('writes one changed project without the others', async () => {
    await keep(named('a'), named('b'));
    const write = vi.spyOn(TestBed.inject(GlobalService), 'dbset');
    await cache.setProjectToLocalDB(named('a', 'A'));
    expect(JSON.stringify(write.mock.calls)).toContain('"A"');
    expect(JSON.stringify(write.mock.calls)).not.toContain('"b"');
  });

  it('takes marketplace projects and unknown ones only where they belong', async () => {
    await cache.setProjectToLocalDB(named('a'));
    expect(await names()).toBeUndefined();
    await cache.addMorePropertiesToLocalDB([named('a')]);
    await cache.setProjectToLocalDB({ ...named('a', 'market'), isMarketplace: true });
    await cache.setProjectToLocalDB(named('x'));
    expect(await names()).toEqual(['a']);
    await cache.cleanProjectsFromLocalDB();
    expect(await cache.getProjectsFromLocalDB()).toBeNull();
  });

  it('tells an open list of new prices, but shows it no part of the projects', async () => {
    await cache.addMorePropertiesToLocalDB([named('a')]);
    expect(cache.wholeList()).toBeUndefined();
    await keep(named('a'), named('b'));
    await cache.changeProjectInLocalDB('b', { PriceFrom: 'S$ 1' });
    expect(cache.wholeList()?.map(({ PriceFrom }) => PriceFrom)).toEqual([undefined, 'S$ 1']);
  });

  it('adds none of the projects when the texts of one are broken', async () => {
    await keep(named('a'));
    const broken = { ...named('c'), SettingJson: '[{' };
    await expect(cache.addMorePropertiesToLocalDB([named('b'), broken])).rejects.toThrow();
    expect(await names()).toEqual(['a']);
  });

  it('lets nothing of an earlier session into the next one', async () => {
    await keep(named('old'));
    const late = cache.addMorePropertiesToLocalDB([named('late')]);
    TestBed.inject(SessionNumber).next();
    await TestBed.inject(GlobalService).dbremove(storedProjects);
    await late;
    expect(await names()).toBeUndefined();
  });

  describe('after a sync', () => {
    const pictures = (Title: string) => [{ Title, Url: '' }];
    const kept: ProjectRecord = {
      ...named('a', 'kept'),
      ListImages: pictures('kept'),
      UnitFilterSettings: {},
      MediaUpdate: '1',
    };
    const synced = {
      ...named('a', 'synced'),
      SettingJson: '[{"EnableHlpa":true}]',
      ListImages: pictures('synced'),
    };
    const old = { ...kept, ListImages: pictures('old'), IsMediaLoaded: true };

    beforeEach(() => keep(kept));

    it.each([
      ['only media', { ...synced, SyncMdediaOnly: 1 }, 2, 'kept', 'synced', '1'],
      [
        'media marked, but the record is new',
        { ...synced, SyncMdediaOnly: 1 },
        1,
        'synced',
        'synced',
      ],
      ['everything', synced, 1, 'synced', 'synced'],
      ['the record without its media', synced, 2, 'synced', 'old'],
    ])('takes over %s', async (_, project, mode, name, picture, mark?: string) => {
      const result = await cache.updateNewProjectToDB(project, old, mode);
      expect(result).toMatchObject({ Name: name, IsMediaLoaded: true });
      expect(result?.ListImages?.[0]?.Title).toBe(picture);
      expect(result?.MediaUpdate).toBe(mark);
      expect(await cache.getLocalPropertyById('a')).toEqual(result);
    });

    it('mixes no two projects when the reply comes late', async () => {
      const other = { ...named('b'), ListImages: pictures('other') };
      expect(await cache.updateNewProjectToDB(synced, other, 2)).toBeNull();
      const project = await cache.getLocalPropertyById('a');
      expect(project?.ListImages).toEqual(pictures('kept'));
      expect(project?.SettingJsonObj).toEqual([{ EnableHlpa: true }]);
    });

    it('leaves a project alone that is not kept', async () => {
      expect(await cache.updateNewProjectToDB(named('x'), named('x'), 1)).toBeNull();
      expect(await names()).toEqual(['kept']);
    });
  });
});
