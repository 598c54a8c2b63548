import { type Endpoint, either } from '../contract/endpoint';
import { account } from './account';
import { ballotForms } from './ballot-form';
import { ballots } from './ballots';
import { bookingChanges } from './booking-changes';
import { bookingDocuments } from './booking-documents';
import { bookingLists } from './booking-lists';
import { bookingSteps } from './booking-steps';
import { bookings } from './bookings';
import { calculator } from './calculator';
import { emails } from './emails';
import { dashboard } from './dashboard';
import { interestForms } from './interest-form';
import { interests } from './interests';
import { leadChanges } from './lead-changes';
import { leadForms } from './lead-form';
import { leadQueue } from './lead-queue';
import { leads } from './leads';
import { notices } from './notices';
import { plans } from './plans';
import { projectMedia } from './project-media';
import { projectUnits } from './project-units';
import { marketplace, projects } from './projects';
import { reports } from './reports';
import { forStaff } from './rights';
import { settings } from './settings';
import { taskChanges } from './task-changes';
import { tasks } from './tasks';
import { units } from './units';
import { visitors } from './visitors';

/**
 * Every endpoint by its name. To add one, write `Name: signedIn({ fields that the app sends }, (body, call) => reply)`
 * in the file of its subject. The fields are the contract: anything else that the app sends is a fault in the log.
 * A new subject is a new file and one line here; the second list is for staff alone.
 */
const table = joined([
  account,
  settings,
  projects,
  projectMedia,
  projectUnits,
  units,
  plans,
  calculator,
  visitors,
  bookings,
  bookingChanges,
  bookingSteps,
  bookingDocuments,
  notices,
  ...[
    marketplace,
    interests,
    interestForms,
    ballots,
    ballotForms,
    bookingLists,
    emails,
    reports,
    leadQueue,
    leads,
    leadForms,
    leadChanges,
    tasks,
    taskChanges,
    ...dashboard,
  ].map(forStaff),
]);

/** Merges the tables into one. A duplicate name is an error, or one endpoint would silently hide the other. */
export function joined(subjects: Record<string, Endpoint>[]): Record<string, Endpoint> {
  const entries = subjects.flatMap((subject) => Object.entries(subject));
  const names = entries.map(([name]) => name);
  const twice = names.find((name, index) => names.indexOf(name) !== index);
  if (twice) throw new Error(`The endpoint "${twice}" is defined twice.`);
  return Object.fromEntries(entries);
}

/** Names in the app's tables that no screen sends. */
const SILENT = [
  'propertysearch3',
  'CancelBooking',
  'LogCallDetails',
  'GetLeadQualification',
  'getbuyersforagent',
  'getreportingperiodlist',
];
const silent = either({}, () => ({}));

/** The endpoint with exactly this name; blanks around it don't matter. */
export function endpointOf(name: string): Endpoint | undefined {
  const key = name.trim();
  if (Object.hasOwn(table, key)) return table[key];
  return SILENT.includes(key) ? silent : undefined;
}
