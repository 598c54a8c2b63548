import { TestBed } from '@angular/core/testing';
import { UserRole } from '#core/constants/user-codes';
import { CommunicationService } from '#core/events/communication.service';
import type { UserRecord } from '#core/models/user-record';
import { KeyValueStore } from '#core/platform/key-value-store';
import { GlobalService } from './global.service';
import { type LocaleSettings, Stored } from './store-table';

const user: UserRecord = {
  UserName: 'ann@demo.test',
  Password: 'token',
  OrgName: 'DEMO',
  Identifier: 'device',
  DeviceType: 2,
  DeviceOs: 2,
  Ver: '1',
  Language: 0,
};

const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('GlobalService', () => {
  it.each([
    {
      name: 'CrmStageSettings',
      list: [
        { Id: 'S2', Name: 'Won', OrderNo: 90 },
        { Id: 'S1', Name: 'New', OrderNo: 1 },
      ],
      kept: [
        { Id: 'S1', Name: 'new', OrderNo: 1 },
        { Id: 'S2', Name: 'won', OrderNo: 90 },
      ],
    },
    {
      name: 'CrmStatusSettings',
      list: [{ OrderNo: 3 }, { OrderNo: 1 }, { OrderNo: 2 }],
      kept: [{ OrderNo: 1 }, { OrderNo: 2 }, { OrderNo: 3 }],
    },
    {
      name: 'TaskTypeList',
      list: [{ Id: 2 }, { Id: 50 }, { Id: '13' as never }, { Id: 11 }, { Id: 14 }, { Id: 12 }],
      kept: [
        { Id: 13, Order: 1 },
        { Id: 12, Order: 2 },
        { Id: 2, Order: 3 },
        { Id: 11, Order: 4 },
        { Id: 50, Order: 99 },
        { Id: 14, Order: 99 },
      ],
    },
  ] as const)('caches and stores $name in order', async ({ name, list, kept }) => {
    const globals = TestBed.inject(GlobalService);
    globals.setAppLocaleCRMSettings({ [name]: list });
    expect(globals[name]).toEqual(kept);
    expect(await TestBed.inject(KeyValueStore).get(name)).toEqual(kept);
  });

  it('starts with what is stored, unless it was set in the meantime', async () => {
    const store = TestBed.inject(KeyValueStore);
    await store.set('User', user);
    await store.set('AgeingLeadLimit', 30);
    const globals = TestBed.inject(GlobalService);
    void globals.dbset(Stored.User, { ...user, Language: 2 });
    await globals.ready;
    expect(globals.User?.Language).toBe(2);
    expect(globals.getAgeingLeadLimitMessage("Idle for 'n' days (‘n’)")).toBe(
      'Idle for 30 days (30)',
    );
  });

  it('reads a list as empty that the service sends as null, and keeps one that it leaves out', async () => {
    const globals = TestBed.inject(GlobalService);
    const TimeRange = [{ Value: '1', Text: 'Today' }];
    globals.setAppLocaleCRMSettings({ TimeRange, AgeingLeadLimit: 5 });
    const SortOptions = { Ballot: null };
    const reply = { AgeingLeadLimit: null, CrmStageSettings: null, SortOptions };
    globals.setAppLocaleCRMSettings(reply as unknown as LocaleSettings);
    expect(globals.CrmStageSettings).toEqual([]);
    expect(globals.AgeingLeadLimit).toBeUndefined();
    expect(await globals.getSortOptions('Ballot')).toBeUndefined();
    expect(await globals.dbget(Stored.TimeRange)).toEqual(TimeRange);
  });

  it('has a label for a lead’s sources only when there are some', () => {
    const globals = TestBed.inject(GlobalService);
    const BuyerFieldSettings = [{ FieldName: 'SourceId', Label: 'Source' }];
    globals.setAppLocaleCRMSettings({ LeadConfigJson: { BuyerFieldSettings } } as LocaleSettings);
    const labelled = (value: unknown) =>
      globals.getLeadConfigSelectionFieldValue('SourceId', value)?.label;
    expect([['Portal'], []].map(labelled)).toEqual(['Source', undefined]);
  });

  it('uses settings that don’t fit on the device, and lets the service send them again', async () => {
    const Settings = (LastDateSync: string) => ({ LastDateSync, ShowCRM: true });
    const globals = TestBed.inject(GlobalService);
    globals.setAppLocaleCRMSettings({ AgeingLeadLimit: 5 }, Settings('before'));
    await settled();
    const { setItem } = Storage.prototype;
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
      if (text.includes('Long')) throw new DOMException('full', 'QuotaExceededError');
      setItem.call(this, key, text);
    });
    const TimeRange = [{ Value: '1', Text: 'Long' }];
    globals.setAppLocaleCRMSettings({ TimeRange }, Settings('now'));
    expect(await globals.dbget(Stored.TimeRange)).toEqual(TimeRange);
    globals.setAppLocaleCRMSettings({ AgeingLeadLimit: 7 }, Settings('later'));
    await settled();

    TestBed.resetTestingModule();
    expect(await TestBed.inject(GlobalService).dbget(Stored.lastDateSync)).toBe('before');
  });

  it('keeps at a sign-out only what should survive it', async () => {
    const globals = TestBed.inject(GlobalService);
    const store = TestBed.inject(KeyValueStore);
    const staying = [
      'DeleteAccountSentOrgs',
      'LanguageData_Login',
      'SelectedLanguage',
      'callLogLastSync',
      'fcmToken',
      'isFirstTime',
    ];
    const going = ['User', 'auth-token', 'AppLocale', 'LOCAL_DB_PROPERTIES'];
    for (const key of [...going, ...staying]) await store.set(key, key);
    expect(await globals.dbClearNotAll()).toBe(true);
    const left = await Promise.all([...going, ...staying].map((key) => store.get(key)));
    expect(left.filter(Boolean)).toEqual(staying);
  });

  it('takes the settings of an organisation only with their date', async () => {
    const globals = TestBed.inject(GlobalService);
    globals.setAppLocaleCRMSettings({ AgeingLeadLimit: 5 }, { ShowCRM: true, LastDateSync: 'A' });
    const DefaultActionTaskTitle = [{ Id: '13', Name: 'Called' }];
    globals.setAppLocaleCRMSettings(
      { AgeingLeadLimit: 7, DefaultActionTaskTitle },
      { ShowCRM: false },
    );
    expect(globals.isCRMApplicable()).toBe(true);
    expect(globals.AgeingLeadLimit).toBe(7);
    expect(globals.DefaultActionTaskTitle).toEqual(DefaultActionTaskTitle);
    expect(await globals.dbget(Stored.lastDateSync)).toBe('A');
    expect(await globals.dbget(Stored.orgSettings)).toMatchObject({ ShowCRM: true });
  });

  it('takes over the preferred language and keeps the role', async () => {
    const globals = TestBed.inject(GlobalService);
    await globals.dbset(Stored.User, user);
    globals.setRole(UserRole.MANAGER);
    globals.setAppLocaleCRMSettings(undefined, { PreferredLanguageCode: '2' });
    await settled();
    expect(globals.User).toEqual({ ...user, Language: 2, Role: 1, IsManager: true });
    expect(await globals.dbget(Stored.User)).toEqual({ ...user, Language: 2 });
    expect(await globals.dbget(Stored.selectedLanguage)).toBe('2');
  });

  it('keeps a language that comes right after the preferred one', async () => {
    const globals = TestBed.inject(GlobalService);
    await globals.dbset(Stored.User, user);
    globals.setAppLocaleCRMSettings(undefined, { PreferredLanguageCode: '2' });
    await globals.dbset(Stored.User, { ...user, Language: 3 });
    await settled();
    expect(globals.User?.Language).toBe(3);
    expect(await globals.dbget(Stored.User)).toEqual({ ...user, Language: 3 });
  });

  it('brings no user back when a sync ends after the sign-out', async () => {
    const globals = TestBed.inject(GlobalService);
    globals.setAppLocaleCRMSettings(undefined, { PreferredLanguageCode: '2' });
    await settled();
    expect(globals.User).toBeUndefined();
    expect(await globals.dbget(Stored.User)).toBeUndefined();
  });

  it('announces the role of a signed-in user, sales representative by default', () => {
    const globals = TestBed.inject(GlobalService);
    const roles: number[] = [];
    TestBed.inject(CommunicationService)
      .isRoleChanged()
      .subscribe((role) => roles.push(role));
    globals.setRole();
    globals.User = user;
    globals.setRole();
    expect(roles).toEqual([UserRole.SALES_REP]);
  });

  it('counts leads by the name of their status', () => {
    const globals = TestBed.inject(GlobalService);
    globals.CrmStatusSettings = [
      { Id: 'T1', Name: 'Hot', OrderNo: 1 },
      { Id: 2, Name: 'Cold', OrderNo: 2 },
    ];
    const leads = ['T1', 'T1', '2', 'T9'].map((StatusId) => ({ StatusId }));
    expect(globals.getStatusCountInLeads(leads)).toEqual({ Hot: 2, Cold: 1 });
  });
});
