/** The switches of an organisation, as the sign-in, the dictionary and the sync send them. */
export type Switches = Record<string, unknown>;

const FOR_STAFF = [
  'ShowCRM',
  'ViewLeads',
  'AllowCreateProspect',
  'AllowEditProspect',
  'AllowAssignProspect',
  'AllowDeleteProspect',
  'LeadAllocation',
  'EnableCheckIn',
  'LeadQueueAcceptanceBased',
  'EnableDashboard',
  'ShowReportSchedule',
  'ShowApprovals',
  'ViewTransactions',
];
const ON_IN_DEMO = [
  ...FOR_STAFF,
  'SgCoBroke',
  'ShowMyProjectMarketPlace',
  'GeneralFiles',
  'EnableBallot',
  'AllowReservationProspect',
  'EnableUnitCalculator',
  'EnableSocket',
  'EnableWhatsApp',
  'EnableLine',
  'EnableIntercom',
];
const OFF_IN_DEMO = [
  'IsMAgency',
  'ExtCallEnabled',
  'EnablePropertyShow',
  'AllowProspectAnnouncement',
  'HideMainMenu',
  'HideProjectBasicInfo',
];

const facts = {
  ProspectShareLink: 'https://homes.demo.test/',
  WebEmailViewerLink: 'https://mail.demo.test/view/',
  HlpaUrl: 'https://loans.demo.test/',
  Interval2FA: 0,
  DefaultHomeScreen: 0,
  Region: 0,
  CultureInfo: 'en-SG',
  CurrencyCode: 'SGD',
  DateTimeFormat: 'dd/MM/yyyy',
  PreferredLanguageCode: '0',
  CountryCodes: JSON.stringify([
    { value: '65', text: 'Singapore (+65)' },
    { value: '60', text: 'Malaysia (+60)' },
    { value: '62', text: 'Indonesia (+62)' },
    { value: '66', text: 'Thailand (+66)' },
    { value: '84', text: 'Vietnam (+84)' },
  ]),
  MenuTranslation: '{}',
};

const all = (names: string[], value: boolean) =>
  Object.fromEntries(names.map((name) => [name, value]));

const everyOff = { ...facts, ...all([...ON_IN_DEMO, ...OFF_IN_DEMO], false) };
const demo = {
  ...everyOff,
  ...all(ON_IN_DEMO, true),
  DefaultHomeScreen: 2,
  MenuTranslation: JSON.stringify({ CRM: 'Enquiries' }),
};
const leadRights = [
  'AllowCreateProspect',
  'AllowEditProspect',
  'AllowAssignProspect',
  'AllowDeleteProspect',
];

/** What a prospect gets in place of the organisation's own switches. The marketplace tells agents their commission. */
export const PROSPECT_SWITCHES: Switches = {
  ...all([...FOR_STAFF, 'SgCoBroke', 'ShowMyProjectMarketPlace'], false),
  AllowReservationProspect: true,
  DefaultHomeScreen: 0,
};

/** What is switched on in each organisation, by its code. */
export const SWITCHES: Record<string, Switches> = {
  DEMO: demo,
  MINI: { ...everyOff, DefaultHomeScreen: 1 },
  STOCK: { ...everyOff, EnableDashboard: true, DefaultHomeScreen: 2 },
  AGENCY: { ...demo, IsMAgency: true, AllowProspectAnnouncement: true },
  SAFE: { ...demo, Interval2FA: 30 },
  CALLS: { ...demo, ExtCallEnabled: true },
  VIEW: { ...demo, ...all(leadRights, false) },
  qdr: demo,
};
