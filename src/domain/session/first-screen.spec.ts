import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { GlobalService } from '#core/state/global.service';
import { ProjectService } from '#domain/projects/project.service';
import { FirstScreen } from './first-screen';

describe('FirstScreen', () => {
  const opened: string[] = [];
  const open = (url: unknown) => {
    opened.push(Array.isArray(url) ? url.join('/') : String(url));
    return Promise.resolve(opened.at(-1) !== '/marketplace/closed');
  };
  const projects = { checkProperty: vi.fn() };
  let globals: GlobalService;

  beforeEach(() => {
    opened.length = 0;
    TestBed.configureTestingModule({
      providers: [
        { provide: NavController, useValue: { navigateRoot: open, navigateForward: open } },
        { provide: ProjectService, useValue: projects },
      ],
    });
    globals = TestBed.inject(GlobalService);
  });

  it.each([
    { returnUrl: undefined, screens: ['/lead-management'] },
    { returnUrl: '/unit-list?a=1', screens: ['/unit-list?a=1'] },
    { returnUrl: '/unit-list?a=1', fromProspect: true, screens: ['/unit-list?a=1&refresh=true'] },
    { returnUrl: '//elsewhere.test/', screens: ['/lead-management'] },
    { returnUrl: 'https://elsewhere.test/', screens: ['/lead-management'] },
    { returnUrl: '/marketplace/closed', screens: ['/marketplace/closed', '/lead-management'] },
  ])('opens $screens after $returnUrl was asked for', async ({ screens, ...arrival }) => {
    globals.orgSettings = { DefaultHomeScreen: 3 };
    await TestBed.inject(FirstScreen).open(arrival);
    expect(opened).toEqual(screens);
  });

  const found = { Code: '0', PropertyId: 'm7', TrackPropertyId: 't7' };
  it.each([
    { internal: true, screens: ['project-list'] },
    { internal: false, screens: ['marketplace'] },
    { id: '7', reply: found, internal: true, screens: ['marketplace', '/marketproject-detail/m7'] },
    {
      id: '7',
      reply: { Code: '1' },
      internal: true,
      screens: ['project-list', '/project-detail/7'],
    },
    { id: '7', reply: { Code: '1' }, internal: false, screens: ['marketplace'] },
    { id: '7', internal: true, screens: ['marketplace'] },
    { page: 2, id: '7', internal: true, screens: ['marketplace'] },
    { page: 2, id: '7/u1', screens: ['marketplace', 'project/7/unit-details/u1'] },
  ])('from the portal, %j', async ({ page = 0, id, reply, internal = false, screens }) => {
    projects.checkProperty.mockImplementation(() =>
      reply ? Promise.resolve(reply) : Promise.reject(new Error()),
    );
    Object.assign(globals, { fromPelwick: true, deepLinkPage: page, deepLinkId: id });
    globals.hasInternalAccess = internal;
    await TestBed.inject(FirstScreen).open({ returnUrl: '/home' });
    expect(opened).toEqual(screens);
    expect([globals.deepLinkPage, globals.deepLinkId]).toEqual([0, undefined]);
  });
});
