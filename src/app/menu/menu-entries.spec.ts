import { ownWords } from '#core/functions/own-words';
import type { OrgSettings } from '#core/models/org-settings';
import { menuEntries } from './menu-entries';

const agent = { isProspect: false, isDeviceApp: false };
const onPhone = { isProspect: false, isDeviceApp: true };
const names = (settings: OrgSettings, reader = agent) =>
  menuEntries(settings, reader).map(({ name }) => name);

describe('menuEntries', () => {
  it('always leads to projects and settings', () => {
    expect(names({})).toEqual(['lbl_MyProjects', 'lbl_Settings']);
    expect(names({}, { ...agent, isProspect: true })).toEqual(['lbl_Projects', 'lbl_Settings']);
  });

  it.each<[string, OrgSettings, typeof agent, string[]]>([
    ['leads that may not be seen', { ShowCRM: true }, agent, []],
    ['leads', { ShowCRM: true, ViewLeads: true }, agent, ['lbl_Leads']],
    ['files of a developer', { GeneralFiles: true }, agent, []],
    ['files of an agency', { GeneralFiles: true, IsMAgency: true }, agent, ['lbl_GeneralFiles']],
    ['help in a browser', { EnableIntercom: true }, agent, []],
    ['help on a phone', { EnableIntercom: true }, onPhone, ['lbl_helpText']],
  ])('%s', (_, settings, reader, between) => {
    expect(names(settings, reader).slice(1, -1)).toEqual(between);
  });

  it("takes the organisation's own words as they are", () => {
    const settings = { ShowCRM: true, ViewLeads: true, MenuTranslation: '{"CRM":"Enquiries"}' };
    expect(names(settings)[1]).toBe('Enquiries');
  });

  it.each(['', '{broken', 'null'])('has no own words in "%s"', (MenuTranslation) => {
    expect(ownWords({ MenuTranslation })).toEqual({});
  });
});
