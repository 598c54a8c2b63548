import { ProjectDetailSection } from '#core/constants/project-codes';
import type { ProjectSettings } from '#domain/projects/records/project-settings';
import { quickLinks } from './quick-links';

const links = (settings: ProjectSettings, isProspect = false, words = {}) =>
  quickLinks({ Id: '1', SettingJsonObj: [settings], showESignIn: true }, words, isProspect);

describe('quickLinks', () => {
  const { SITE_STACK_PLAN, UNITS, FLOOR_PLAN, FILES, CONTACTS, BALLOT, ESIGNIN } =
    ProjectDetailSection;
  const usual = [SITE_STACK_PLAN, UNITS, FLOOR_PLAN, FILES, CONTACTS];
  const hidden = { HideSP: true, HideUnits: true, HideFP: true, HideFl: true };

  it.each<[string, ProjectSettings, number[]]>([
    ['all', { MenuSettings: {}, EnableBallotSearchInBooking: true }, [...usual, BALLOT, ESIGNIN]],
    ['what the project hides', { MenuSettings: hidden }, [CONTACTS, ESIGNIN]],
    ['no menu settings', { EnableBallotSearchInBooking: true }, usual],
  ])('%s', (_, settings, expected) => {
    expect(links(settings).map(({ key }) => key)).toEqual(expected);
  });

  it("go by the organisation's own words, but for a prospect's registration", () => {
    const words = { UNITS: 'Homes', ESIGNIN: 'Guest book' };
    const textsFor = (isProspect: boolean) =>
      links({ MenuSettings: {} }, isProspect, words).map(({ value }) => value);
    expect(textsFor(false)).toEqual(expect.arrayContaining(['Homes', 'Guest book']));
    expect(textsFor(true).at(-1)).toBe('lbl_SelfRegister');
  });
});
