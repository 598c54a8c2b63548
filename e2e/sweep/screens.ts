import { idOf } from '../../demo/records/chance';
import { unitPage } from '../units';
import { flatten, type ScreenTable } from './screen-tree';
import { choose, search, select, tap, tapOn, tick, type, visit } from './steps';
import type { User } from './users';

const AGENTS: User[] = ['manager', 'representative', 'portal'];
const STAFF: User[] = [...AGENTS, 'bare'];
const DEMO_HOMES: User[] = [...AGENTS, 'prospect'];
const EVERYBODY: User[] = [...STAFF, 'prospect'];
const MANAGER: User[] = ['manager'];

/** Harbour One, or the first project of Mini Homes. */
const projectOf = (user: User) => idOf('project', user === 'bare' ? 1001 : 1);
const booking = (number: number) => idOf('booking', number);
const AGREEMENT = 'role=group[name=/^Sale agreement/]';
const viewAll = (widget: string) => tap(/^View (all|the whole)/, `role=group[name=/^${widget}/]`);
const person = [type('Name', 'Pia Lund'), type('Mobile', '81234567')];
const newPassword = [type('New Password', 'Better-22'), type('Confirm Password', 'Better-22')];
const versions = [tap('More', AGREEMENT), choose('Versions')];

// prettier-ignore
const entrance: ScreenTable = {
  'forgotten password': { routes: ['forgot-password'], tag: 'app-forgot-password', by: [visit('/forgot-password')], users: ['guest'],
    form: { fill: [type('E-mail', 'ben@demo.test')], send: /^(Submit|Reset|Send)/, to: 'passwordreset' } },
  registration: { routes: ['register'], tag: 'app-register', by: [visit('/register')], users: ['guest', 'prospect'],
    form: { fill: [type('Name', 'Eva'), type('E-mail', 'eva@agency.test'), tapOn('role=checkbox')], send: 'Submit', to: 'signup' } },
  'new password': { routes: ['reset-password/:resetid'], tag: 'app-reset-password', isEntrance: true, by: [visit('/reset-password/some-id')], users: ['guest'],
    form: { fill: newPassword, send: 'Submit', to: 'ResetPassword' } },
  'sign-in': { routes: ['login'], tag: 'app-login', isEntrance: true, by: [visit('/login')], users: ['guest', 'prospect'], next: {
    'second factor': { modal: 'twoFactor', tag: 'app-nv-two-factor', ignoresBack: true, users: ['guest'], by: [type('E-mail', 'cho@safe.test'), type('Password', 'Norvale-1'), tap('Sign in')] },
  } },
};

// prettier-ignore
const account: ScreenTable = {
  settings: { routes: ['settings'], tag: 'app-list', by: [visit('/settings')], users: EVERYBODY, next: {
    profile: { routes: ['profile'], tag: 'app-profile', by: [tap('My profile')], users: STAFF },
    password: { routes: ['change-password'], tag: 'app-change-password', by: [tap('Change password')], users: STAFF,
      form: { fill: [type('Current password', 'Norvale-1'), ...newPassword], send: 'Save', to: 'ChangePassword' } },
    signature: { routes: ['email-signature'], tag: 'app-email-signature', by: [tap('E-mail signature')], users: AGENTS,
      form: { fill: [tap('Edit'), type('E-mail signature', 'Ann')], send: 'Save', to: 'SetEmailSettings' } },
    language: { routes: ['switch-language'], tag: 'app-switch-language', by: [tap(/^Language/)] },
    organisation: { routes: ['switch-organisation'], tag: 'app-switch-organisation', by: [tap(/(Demo|Mini) Homes/)], users: ['manager', 'bare'] },
  } },
  notifications: { routes: ['notifications'], tag: 'app-notifications', by: [visit('/notifications')], users: STAFF, next: {
    announcements: { part: true, by: [tap(/^Announcements/)], users: AGENTS, next: {
      'whole notice': { routes: ['notifications-drilldown'], tag: 'app-notifications-drilldown', by: [tapOn('text=View more')], only: 'phone' },
    } },
  } },
  reports: { routes: ['schedule-reports'], tag: 'app-schedule-reports', by: [visit('/schedule-reports')], users: AGENTS, next: {
    'new report': { routes: ['schedule-report-details'], tag: 'app-schedule-report-details', by: [tap('Schedule report')] },
    report: { tag: 'app-schedule-report-details', by: [tap('Edit')], users: MANAGER,
      form: { fill: [type('Report name', 'Mornings')], send: 'Update report', to: 'schedulereportsave' } },
  } },
  'general files': { routes: ['general-files'], tag: 'app-general-files', by: [visit('/general-files')], users: ['agency'] },
};

// prettier-ignore
const projects: ScreenTable = {
  projects: { routes: ['project-list', 'project-list/:id', 'default'], tag: 'app-project-list', by: [visit('/project-list')], users: EVERYBODY, next: {
    'project search': { routes: ['project-search'], tag: 'app-project-search', by: [tap(/^Search/)], users: DEMO_HOMES, next: {
      'found projects': { part: true, by: [search('arb')] },
    } },
    filters: { routes: ['esales-filter'], tag: 'app-esales-filter', by: [tap(/^Filters/)], users: DEMO_HOMES },
  } },
  marketplace: { routes: ['marketplace'], tag: 'app-marketplace', by: [visit('/marketplace')], users: AGENTS, next: {
    'marketplace project': { routes: ['marketproject-detail/:id'], tag: 'app-project-detail', by: [tap('Arbour Hall')] },
  } },
  project: { routes: ['project-detail/:id'], tag: 'app-project-detail', by: [visit((user) => `/project-detail/${projectOf(user)}`)], users: EVERYBODY, next: {
    'project facts': { routes: ['project-info-detail'], tag: 'app-project-info-detail', by: [tap(/project details/i)], only: 'phone' },
    map: { routes: ['map-detail'], tag: 'app-map-detail', by: [tap('Discover the area')] },
    gallery: { routes: ['gallery'], tag: 'app-gallery', by: [tapOn('app-media-carousel .counts')], only: 'phone' },
    contacts: { routes: ['contact'], tag: 'app-contact', by: [tap('Contacts', 'app-quick-links')], users: STAFF },
    files: { routes: ['files'], tag: 'app-files', by: [tap('View all files')], next: {
      viewer: { routes: ['file-viewer'], tag: 'app-file-viewer', by: [tap('Fact sheet')], users: DEMO_HOMES },
    } },
    'visitor form': { routes: ['e-signin-form', 'e-signin-form/:id'], tag: 'app-e-signin-form', by: [tap(/^(Visitor sign-in|Register today)/)], users: DEMO_HOMES,
      form: { fill: [...person, type('E-mail', 'pia@x.test'), tapOn('role=checkbox')], send: 'Submit', to: 'CreateBuyerByESignIn' } },
  } },
};

// prettier-ignore
const plans: ScreenTable = {
  'project of the plans': { tag: 'app-project-detail', by: [visit((user) => `/project-detail/${projectOf(user)}`)], users: EVERYBODY, next: {
    plans: { routes: ['site-stack-plan'], tag: 'app-site-stack-plan', by: [tap(/^(Site and stack plans|View site plan)/)], next: {
      'stack plan': { routes: ['project/:id/stack-plan/:stackid'], tag: 'app-stack-plan', by: [tap(/^Tower/)] },
      'site plan': { routes: ['project/:id/site-plan/:siteid'], tag: 'app-site-plan', by: [tapOn('app-zoom-frame')], users: DEMO_HOMES },
      towers: { routes: ['project/:id/stackplan-overview/:embed'], tag: 'app-stackplan-overview', by: [tapOn('.lists > .nv-more')], only: 'desktop', next: {
        tower: { routes: ['project/:id/stackplan-detail/:stackId'], tag: 'app-stackplan-detail', by: [tap(/^Tower/)] },
        'unit beside the towers': { modal: 'unitDetails', part: true, by: [tapOn('role=gridcell[name=/#05-02/]'), tap('View unit details')] },
      } },
    } },
    units: { routes: ['unit-list'], tag: 'app-unit-list', by: [tap(/^units/i)], next: {
      'unit search': { routes: ['unit-list-search'], tag: 'app-unit-list-search', by: [tap('Search units')], next: {
        'found units': { part: true, by: [search('#05')] },
      } },
      'first unit': { tag: 'app-unit-details', by: [tapOn('app-unit-listing')], users: ['bare'] },
    } },
    'floor plans': { routes: ['project/:id/floor-plan'], tag: 'app-floor-plan-page', by: [tap('Floor plans')], next: {
      comparison: { routes: ['floor-plan-compare'], tag: 'app-floor-plan-compare', by: [tick, tick, tap('Compare', 'app-compare-tray')] },
    } },
  } },
};

// prettier-ignore
const units: ScreenTable = {
  unit: { routes: ['project/:id/unit-details/:unitid'], tag: 'app-unit-details', by: [visit(unitPage('#05-02'))], users: DEMO_HOMES, next: {
    calculator: { routes: ['calculator'], tag: 'app-calculator', by: [tap('Calculator')] },
    enquiry: { modal: 'visitorForm', tag: 'app-e-signin-form', by: [tap('Enquire')], users: ['prospect'] },
    'interests in a unit': { part: true, by: [tap(/^Unit interest \(/)], users: AGENTS, next: {
      'new interest': { routes: ['unit-interest-form', 'unit-interest-form/:unitInterestId'], tag: 'app-unit-interest-form', by: [tap('Add unit interest')] },
    } },
  } },
  interest: { routes: ['unit-interest-view/:unitInterestId'], tag: 'app-unit-interest-view', by: [visit(`/unit-interest-view/${idOf('interest', 30)}`)], users: MANAGER, next: {
    'edited interest': { tag: 'app-unit-interest-form', by: [tap('Edit')],
      form: { fill: [type('E-mail', 'mia@x.test')], send: 'Save', to: 'UpdateUnitInterest' } },
  } },
  ballots: { routes: ['project/:id/ballots'], tag: 'app-ballots', by: [visit(`/project/${idOf('project', 5)}/ballots`)], users: AGENTS, next: {
    ballot: { routes: ['ballot-form'], tag: 'app-ballot-form', by: [tapOn('app-nv-ballot')], users: MANAGER,
      form: { fill: [tap('Edit', 'role=region[name="Buyer"]'), type('E-mail', 'sara@x.test')], send: /^(Save|Submit)/, to: 'UpdateBallot' } },
    'ballot search': { routes: ['ballots-search'], tag: 'app-ballots-search', by: [tap('Search ballots')], next: {
      'found ballots': { part: true, by: [search('B-5')] },
    } },
  } },
  'ballots before a launch': { tag: 'app-ballots', by: [visit(`/project/${idOf('project', 6)}/ballots`)], users: AGENTS, next: {
    'new ballot': { tag: 'app-ballot-form', by: [tap('Add ballot')], next: {
      'unit picker': { modal: true, tag: 'app-nv-unit-interest-search', by: [tap('Unit number')] },
      'lead picker': { modal: true, tag: 'app-nv-booking-buyer-search', by: [tap('Select lead')] },
    } },
  } },
};

// prettier-ignore
const leads: ScreenTable = {
  leads: { routes: ['lead-management'], tag: 'app-lead-management', by: [visit('/lead-management')], users: AGENTS, next: {
    'lead filters': { modal: true, tag: 'app-filter-leads', by: [tap(/^Filter/)] },
    'lead search': { routes: ['lead-management/lead-search'], tag: 'app-lead-search', by: [tap(/^Search/)], next: {
      'found leads': { part: true, by: [search('+65')] },
    } },
    'new lead': { routes: ['lead-management/lead-generate'], tag: 'app-lead-generate', by: [tap(/^Add/)],
      form: { fill: [...person, select('Project', 'Harbour One')], send: 'Add lead', to: 'AddLeads' } },
    'first lead': { tag: 'app-lead-detail', by: [tapOn('app-lead-list-item button')], users: ['representative'] },
  } },
  lead: { routes: ['lead-management/lead-detail/:id'], tag: 'app-lead-detail', by: [visit(`/lead-management/lead-detail/${idOf('lead', 1)}`)], users: MANAGER, next: {
    'e-mail': { routes: ['email'], tag: 'app-email', by: [tap('E-mail', 'app-lead-header')],
      form: { fill: [type('Message', 'Dear Dana')], send: 'Send e-mail', to: 'sendEmailToBuyer' }, next: {
      attachments: { routes: ['email-attachment'], tag: 'app-email-attachment', by: [tap('Select files')] },
    } },
    'new task': { modal: true, tag: 'app-nv-task-generate', by: [tap(/^Add$/), choose('Task')],
      form: { fill: [type('Title', 'Call again'), type('Date', `07/01/${new Date().getFullYear() + 1}`), type('Time', '10:00 AM')], send: /^Save/, to: 'AddTask' } },
    'new note': { modal: true, tag: 'app-nv-note-generate', by: [tap(/^Add$/), choose('Note')],
      form: { fill: [type('', 'Likes the view')], send: /^Save/, to: 'AddTask' } },
    'completed task': { modal: true, tag: 'app-nv-post-task-remarks', by: [tapOn('app-nv-task >> role=checkbox[checked=false]')] },
    'e-mails of a lead': { part: true, by: [tapOn('app-tasks-tab .nv-chip:has-text("E-mail")')], next: {
      task: { modal: true, tag: 'app-nv-task-detail', by: [tap('Mail the price list')], next: {
        'sent e-mail': { routes: ['view-email'], tag: 'app-view-email', by: [tapOn('app-task-activities button')] },
      } },
    } },
    'details of a lead': { part: true, by: [tap('Details', 'app-nv-radio-tab')] },
    'life cycle': { part: true, by: [tap('Life cycle', 'app-nv-radio-tab')] },
    'units of a lead': { part: true, by: [tap('Units', 'app-nv-radio-tab')] },
    productivity: { part: true, by: [tap('Productivity', 'app-nv-radio-tab')] },
  } },
};

// prettier-ignore
const bookings: ScreenTable = {
  'unit for sale': { tag: 'app-unit-details', by: [visit(unitPage('#08-01'))], users: AGENTS, next: {
    'new booking': { modal: 'bookingForm', tag: 'app-booking-detail', by: [tap('Sell / Reserve')],
      form: { fill: person, send: /^Reserve$/, to: 'RequestBooking' } },
  } },
  booking: { routes: ['booking-detail-view/:bookingId'], tag: 'app-booking-detail-view', by: [visit((user) => `/booking-detail-view/${booking(user === 'manager' ? 10 : 15)}`)], users: ['manager', 'representative'], next: {
    'edited booking': { routes: ['booking-detail', 'booking-detail/:bookingId'], tag: 'app-booking-detail', by: [visit(`/booking-detail/${booking(10)}`)], users: MANAGER },
    'booking in a modal': { modal: true, tag: 'app-booking-detail', by: [tap(/^Edit/)], users: MANAGER,
      form: { fill: [type('Name', 'Pia Lund')], send: 'Save', to: 'UpdateBooking' }, next: {
      'document in a modal': { modal: 'fileViewer', tag: 'app-file-viewer', by: [tap('Ben Tan', AGREEMENT)] },
      'versions in a modal': { modal: 'bookingDocVersion', tag: 'app-booking-doc-version', by: versions },
    } },
    versions: { routes: ['booking-doc-version'], tag: 'app-booking-doc-version', by: versions, users: MANAGER },
    reissue: { modal: 'bookingReissue', tag: 'app-booking-reissue', by: [tapOn('#idReissueDiv button')], users: MANAGER },
    'reissue as a page': { routes: ['booking-reissue'], tag: 'app-booking-reissue', by: [visit('/booking-reissue')], users: MANAGER },
    cancellation: { modal: true, tag: 'app-nv-booking-cancelreason', by: [tap('Cancel booking')], users: MANAGER,
      form: { fill: [tapOn('role=radio[name="Other"]'), type('', 'Moves abroad')], send: 'Cancel booking', to: 'CancelApprovedBooking' } },
    'booking log': { modal: true, tag: 'app-nv-booking-request-log', by: [tap('View booking log')], users: MANAGER },
  } },
  approvals: { routes: ['approval'], tag: 'app-approval', by: [visit('/approval')], users: AGENTS, next: {
    rejection: { modal: true, tag: 'app-nv-booking-rejectreason', by: [tap('Reject'), choose('OK')], users: MANAGER,
      form: { fill: [type('', 'No loan')], send: 'Send rejection', to: 'cancelbooking' } },
    'approval search': { routes: ['approval-search'], tag: 'app-approval-search', by: [tap(/^Search/)], next: {
      'found approvals': { part: true, by: [search('#17')] },
    } },
  } },
  transactions: { routes: ['my-transaction'], tag: 'app-my-transaction', by: [visit('/my-transaction')], users: AGENTS, next: {
    'transaction search': { routes: ['my-transaction-search'], tag: 'app-my-transaction-search', by: [tap(/^Search/)], next: {
      'found transactions': { part: true, by: [search('#03')] },
    } },
    'held units': { part: true, by: [tap(/^On hold/)], users: ['manager', 'representative'] },
  } },
  'look-up': { routes: ['booking-search'], tag: 'app-booking-search', by: [visit('/booking-search')], users: ['prospect', 'manager'] },
  reservation: { routes: ['booking-search-detail/:bookingId'], tag: 'app-booking-search-detail', by: [visit(`/booking-search-detail/${booking(7)}`)], users: MANAGER },
};

// prettier-ignore
const dashboard: ScreenTable = {
  dashboard: { routes: ['home'], tag: 'app-home', by: [visit('/home')], users: [...AGENTS, 'head'], next: {
    'unassigned leads': { routes: ['unassigned-leads'], tag: 'app-unassigned-leads', by: [viewAll('Unassigned leads')], users: MANAGER },
    'all tasks': { routes: ['overdue-tasks'], tag: 'app-overdue-tasks', by: [viewAll('Today')], users: ['manager', 'representative'] },
    pipeline: { routes: ['pipeline'], tag: 'app-pipeline', by: [viewAll('Active leads pipeline')], users: MANAGER },
    'lost leads': { routes: ['lost-leads-detail'], tag: 'app-lost-leads-detail', by: [tap(/^Leads lost/)], users: MANAGER },
    inventory: { routes: ['inventory-status'], tag: 'app-inventory-status', by: [tap('View all projects')] },
    'inventory of a project': { routes: ['inventory-status-detail/:id'], tag: 'app-inventory-status-detail', by: [tap(/^Harbour One/, 'app-home-inventory')] },
    sales: { part: true, by: [tap(/^Sales$/, 'app-nv-tab-buttons')] },
    'lead statistics': { part: true, by: [tap('Leads stats')], next: {
      sources: { routes: ['leads-source-detail'], tag: 'app-leads-source-detail', by: [tap('View sources')], users: MANAGER },
      'team statistics': { routes: ['leads-dashboard-detail'], tag: 'app-leads-dashboard-detail', by: [tap(/^View (all|the whole)/)], users: ['head'] },
    } },
  } },
  'sales of all projects': { routes: ['sales-allprojects'], tag: 'app-sales-allprojects', by: [visit('/sales-allprojects')], users: ['manager', 'representative'], next: {
    'sales of a project': { routes: ['sales-project'], tag: 'app-sales-project', by: [tap('Harbour One')], next: {
      'sales ranking': { routes: ['sales-project-detail'], tag: 'app-sales-project-detail', by: [tap('View all')], users: MANAGER },
    } },
  } },
};

const tables = { entrance, account, projects, plans, units, leads, bookings, dashboard };

/** Every page and page-like modal of the app, by area: how a user gets there, and who has it. */
export const AREAS = Object.entries(tables).map(([area, table]) => ({
  area,
  screens: flatten(table),
}));
