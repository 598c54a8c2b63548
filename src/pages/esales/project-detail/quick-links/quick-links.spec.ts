import { ProjectDetailSection } from '#core/constants/project-codes';
import type { ProjectSettings } from '#domain/projects/records/project-settings';
import { quickLinks } from './quick-links';

const links = (settings: ProjectSettings, isProspect = false, words = {}) =>
  quickLinks({ Id: '1', SettingJsonObj: [settings], showESignIn: true }, words, isProspect);

describe('quickLinks', () => {
  const { SITE_STACK_PLAN, UNITS, FLOOR_PLAN, FILES, CONTACTS, BALLOT, ESIGNIN } =
    ProjectDetailSection;
  const keysFor = (settings: ProjectSettings) => links(settings).map(({ key }) => key);
  const all = { MenuSettings: {}, EnableBallotSearchInBooking: true };
  const menu = { HideSP: true, HideUnits: true, HideFP: true, HideFl: true, HideCont: true };

  it.each<[string, ProjectSettings, number[]]>([
    ['its menu', { MenuSettings: menu }, [SITE_STACK_PLAN, UNITS, FLOOR_PLAN, FILES, CONTACTS]],
    ['no menu', { MenuSettings: undefined }, [BALLOT, ESIGNIN]],
    ['no ballots', { EnableBallotSearchInBooking: false }, [BALLOT]],
  ])('of a project with %s lack what that hides', (_, settings, hidden) => {
    const left = keysFor({ ...all, ...settings });
    expect(keysFor(all).filter((key) => !left.includes(key))).toEqual(hidden);
  });

  it("go by the organisation's own words, but for a prospect's registration", () => {
    const words = { UNITS: 'Homes', ESIGNIN: 'Guest book' };
    const textsFor = (isProspect: boolean) =>
      links({ MenuSettings: {} }, isProspect, words).map(({ value }) => value);
    expect(textsFor(false)).toEqual(expect.arrayContaining(['Homes', 'Guest book']));
    expect(textsFor(true).at(-1)).toBe('lbl_SelfRegister');
  });
});
