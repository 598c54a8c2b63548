import { ProjectDetailSection } from '#core/constants/project-codes';
import type { OrgSettings } from '#core/models/org-settings';
import type { ProjectSettings } from '#domain/projects/records/project-settings';
import { quickLinks } from './quick-links';

const links = (settings: ProjectSettings, isProspect = false, organisation: OrgSettings = {}) =>
  quickLinks(
    { Id: '1', SettingJsonObj: [settings], showESignIn: true },
    { EnableBallot: true, ...organisation },
    isProspect,
  );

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

  it('lead to no ballots where the organisation has switched them off', () => {
    const without = links(all, false, { EnableBallot: false }).map(({ key }) => key);
    expect(without).toEqual(keysFor(all).filter((key) => key !== BALLOT));
  });

  it("go by the organisation's own words, but for a prospect's registration", () => {
    const MenuTranslation = JSON.stringify({ UNITS: 'Homes', ESIGNIN: 'Guest book' });
    const textsFor = (isProspect: boolean) =>
      links({ MenuSettings: {} }, isProspect, { MenuTranslation }).map(({ value }) => value);
    expect(textsFor(false)).toEqual(expect.arrayContaining(['Homes', 'Guest book']));
    expect(textsFor(true).at(-1)).toBe('lbl_SelfRegister');
  });
});
