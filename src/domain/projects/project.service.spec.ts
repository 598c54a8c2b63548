import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { LoginEvent } from '#core/constants/user-codes';
import { ToastService } from '#core/feedback/toast.service';
import { HttpService } from '#core/http/http.service';
import { GlobalService } from '#core/state/global.service';
import { ProjectService } from './project.service';
import type { ProjectRecord } from './records/project-record';

type Answer = (body: Record<string, unknown>) => unknown;

const filters = {
  ListFilters: [
    { Key: 'Price', Type: 2 },
    { Key: 'Status', Type: 4 },
  ],
};
const project = (Id: string, more: Partial<ProjectRecord> = {}): ProjectRecord => ({ Id, ...more });
const failure = () => Promise.reject(new Error('no network'));

describe('ProjectService', () => {
  let projects: ProjectService;
  /** What the service answers, by endpoint; nothing where there is no entry. */
  let answers: Record<string, Answer>;
  let sent: string[];

  beforeEach(() => {
    answers = {};
    sent = [];
    const postRequestPromise = async (endpoint: string, body: Record<string, unknown>) => {
      sent.push(endpoint);
      return { Code: '0', ...((await answers[endpoint]?.(body)) as object) };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { postRequestPromise } },
        { provide: ToastService, useValue: { presentToast: vi.fn() } },
      ],
    });
    projects = TestBed.inject(ProjectService);
    answers['GetInternalPropertyList'] = () => ({
      PropertyList: [
        project('a', { ListingTags: '["New"]' as never, ResFormJson: '[]' }),
        project('b', { SettingJson: '[{"EnableHlpa":true}]' }),
      ],
    });
    answers['SyncPropertySettings'] = ({ PropertyId }) => ({
      Property: PropertyId === 'x' ? null : project(String(PropertyId)),
    });
  });

  const kept = async () => (await projects.getProjectsFromLocalDB())?.map(({ Id }) => Id);

  describe('the own list', () => {
    it('comes from the service once', async () => {
      const first = await projects.getInternalListingrojects();
      expect(first?.[0]?.ListingTags).toEqual(['New']);
      expect(first?.[0]).not.toHaveProperty('ResFormJsonObj');
      expect(first?.[1]?.SettingJsonObj).toEqual([{ EnableHlpa: true }]);
      expect(await projects.getAllProjects()).toEqual(first);
      expect(sent).toEqual(['GetInternalPropertyList']);
    });

    it('is asked for again while it is empty, and after it was cleared', async () => {
      answers['GetInternalPropertyList'] = () => ({ PropertyList: [] });
      await projects.getInternalListingrojects();
      await projects.getInternalListingrojects();
      await projects.cleanProjectsFromLocalDB();
      await projects.getInternalListingrojects();
      expect(sent).toHaveLength(3);
    });

    it('is fetched whole after a selection has started it', async () => {
      expect(await projects.checkAndSetSelectedProject('b')).toBe(true);
      expect(await kept()).toEqual(['b']);
      await projects.getInternalListingrojects();
      expect(await kept()).toEqual(['a', 'b']);
    });

    it('stays as it was when the service fails, refuses or has none', async () => {
      answers['GetInternalPropertyList'] = failure;
      await expect(projects.getInternalListingrojects()).rejects.toThrow('no network');
      answers['GetInternalPropertyList'] = () => ({ Code: '1', Message: 'Not now' });
      await expect(projects.getInternalListingrojects()).rejects.toThrow('Not now');
      answers['GetInternalPropertyList'] = () => ({});
      expect(await projects.getInternalListingrojects()).toBeNull();
      expect(await kept()).toBeUndefined();
    });
  });

  describe('selecting by id', () => {
    beforeEach(() => projects.getInternalListingrojects());

    it('brings the unit filters of a kept project, and does without them when they fail', async () => {
      answers['getunitfiltersetting'] = failure;
      expect(await projects.checkAndSetSelectedProject('a')).toBe(true);
      expect(projects.selectedProject?.UnitFilterSettings).toBeUndefined();
      expect(TestBed.inject(ToastService).presentToast).toHaveBeenCalledOnce();

      answers['getunitfiltersetting'] = () => ({ FilterSettings: filters });
      await projects.checkAndSetSelectedProject('a');
      expect(projects.selectedProject?.UnitFilterSettings).toEqual(filters);
      expect((await projects.getLocalPropertyById('a'))?.UnitFilterSettings).toEqual(filters);
      expect(await projects.getUnitFilters(['Status'])).toEqual([filters.ListFilters[1]]);
    });

    it('fetches the unit filters that the selected project lacks, until it has them', async () => {
      const statusFilters = () => projects.getUnitFilters(['Status']);
      projects.setSelectedProject(project('a'));
      answers['getunitfiltersetting'] = failure;
      expect(await Promise.all([statusFilters(), statusFilters()])).toEqual([[], []]);
      answers['getunitfiltersetting'] = () => ({ FilterSettings: filters });
      expect(await statusFilters()).toEqual([filters.ListFilters[1]]);
      expect(await statusFilters()).toEqual([filters.ListFilters[1]]);
      expect(sent.filter((endpoint) => endpoint === 'getunitfiltersetting')).toHaveLength(2);
    });

    it('adds a project that is not kept, and returns false when there is none', async () => {
      expect(await projects.checkAndSetSelectedProject('c')).toBe(true);
      expect(await projects.checkAndSetSelectedProjectDetail('x')).toBe(false);
      expect(projects.selectedProject?.Id).toBe('c');
      expect(await kept()).toEqual(['a', 'b', 'c']);
    });

    it('loads the detail of a kept project without touching the kept one', async () => {
      answers['GetInternalPropertyDetail'] = () => ({
        PropertyList: [project('a', { Name: 'A' })],
      });
      expect(await projects.checkAndSetSelectedProjectDetail('a')).toBe(true);
      expect(projects.selectedProject?.Name).toBe('A');
      expect((await projects.getLocalPropertyById('a'))?.Name).toBeUndefined();
      answers['GetInternalPropertyDetail'] = failure;
      expect(await projects.checkAndSetSelectedProjectDetail('b')).toBe(false);
      expect(projects.selectedProject?.Id).toBe('a');
    });

    it('lets the newest request win, not the last reply', async () => {
      const slow = new ReplaySubject<object>(1);
      answers['getunitfiltersetting'] = ({ PropertyId }) =>
        PropertyId === 'a' ? firstValueFrom(slow) : {};
      const first = projects.checkAndSetSelectedProject('a');
      await projects.checkAndSetSelectedProject('b');
      slow.next({});
      await first;
      expect(projects.selectedProject?.Id).toBe('b');
    });

    it.each([
      ['its page has gone', () => undefined, true],
      [
        'the session has ended',
        () => TestBed.inject(AuthService).setLoginOrLogout(LoginEvent.LOGOUT),
        false,
      ],
    ])('selects nothing once %s', async (_, happen, destroyed) => {
      const finding = projects.checkAndSetSelectedProject('a', { destroyed } as DestroyRef);
      happen();
      await finding;
      expect(projects.selectedProject).toBeUndefined();
    });
  });

  it('loads a booking form once, and never lays it over another project', async () => {
    projects.setSelectedProject(project('a'));
    answers['getBookingFormSetting'] = failure;
    expect(await projects.loadBookFormSetting()).toBe(false);

    const slow = new ReplaySubject<object>(1);
    answers['getBookingFormSetting'] = () => firstValueFrom(slow);
    const loading = projects.loadBookFormSetting();
    projects.setSelectedProject(project('b'));
    slow.next({ BookFormConfig: { ButtonMessages: [] } });
    expect(await loading).toBe(true);
    expect(projects.selectedProject).toEqual(project('b'));

    await projects.loadBookFormSetting();
    expect(projects.selectedProject?.BookingSetting).toEqual({ ButtonMessages: [] });
    await projects.loadBookFormSetting();
    expect(sent).toHaveLength(3);
  });

  it('answers for the selected project, and with the usual values without one', () => {
    const values = () => [
      projects.menuSetting,
      projects.maxPriorityPerUnit,
      projects.maxUnitPerBallot,
      projects.isBallotApplicable(),
      projects.canExportSitePlan(),
      projects.isReloadRequired('7'),
    ];
    const unset = [null, 5, 5, false, false, true];
    expect(values()).toEqual(unset);
    expect(projects.isReloadRequired('')).toBe(false);

    TestBed.inject(GlobalService).orgSettings = { EnableBallot: true };
    const SettingJsonObj = [
      {
        MenuSettings: { HideFP: true },
        EnableBallotSearchInBooking: true,
        EnableSitePlanExport: true,
      },
    ];
    const BallotConfigJson = { MaxPriorityPerUnit: 2, MaxUnitPerBallot: 0 };
    projects.setSelectedProject({ Id: 7, SettingJsonObj, BallotConfigJson });
    projects.setSelectedProject(null);
    expect(values()).toEqual([{ HideFP: true }, 2, 5, true, true, false]);
    projects.clearSelectedProject('8');
    expect(projects.selectedProject?.Id).toBe(7);
    projects.clearSelectedProject();
    expect(values()).toEqual(unset);
  });

  it('returns copies of the marketplace, so that callers can change them', () => {
    expect(projects.getMarketplaceProjectsWithoutGrouping()).toEqual([]);
    projects.setMarketplaceProjects([
      { Key: 'North', PropertyList: [project('n')] },
      { Key: 'Feature', PropertyList: [project('f')] },
    ]);
    (projects.getMarketplaceProjects()?.[0]?.PropertyList as unknown[]).pop();
    expect(projects.getMarketplaceProjectsWithoutGrouping()).toEqual([
      { Id: 'n' },
      { Id: 'f', IsMarketFeatured: true },
    ]);
  });
});
