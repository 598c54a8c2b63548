import { leadLists } from './lead-lists';
import type { Organisation } from './organisation';
import type { Person } from './people';
import type { Project } from './project';
import { projectFilters } from './project-filters';
import { BOOKING_STATUSES, UNIT_STATUSES } from './unit-status';

/** Sort orders; the default one is named by its position. */
const sorts = (start: number, ...rows: [name: string, order?: 'ASC' | 'DESC'][]) =>
  rows.map(([Name, Order = 'DESC'], i) => ({
    Name,
    Field: String(i + 1),
    Order,
    IsDefault: i === start,
  }));

const SORT_OPTIONS = {
  LeadListing: sorts(0, ['Last updated'], ['Newest'], ['Name', 'ASC'], ['Next task', 'ASC']),
  FloorPlan: sorts(0, ['Name', 'ASC'], ['Most available'], ['Most homes']),
  Ballot: sorts(0, ['Newest'], ['Ballot number', 'ASC']),
  Approval: sorts(0, ['Newest'], ['Unit', 'ASC']),
  Transaction: sorts(0, ['Newest'], ['Unit', 'ASC'], ['Price']),
  ActiveLeadsPipeline: sorts(1, ['Name', 'ASC'], ['Most leads']),
  FirstContactTime: sorts(1, ['Name', 'ASC'], ['Quickest', 'ASC']),
  DashboardSummary: sorts(1, ['Name', 'ASC'], ['Most new leads']),
  AcceptanceRate: sorts(1, ['Name', 'ASC'], ['Best rate']),
};

const approvalFilters = {
  ListFilters: [
    {
      Key: 'BookingStatus',
      Title: 'Request',
      Type: 4,
      Values: ['Cancellation', 'Reservation', 'Sale', 'Signing', 'Stamping'].map((Value, i) => ({
        Id: i + 1,
        Value,
      })),
    },
  ],
};

/** Names under "SalesRep" make a manager of transactions. */
const transactionFilters = (team: Person[]) => ({
  ListFilters: [
    {
      Key: 'SalesRep',
      Title: 'Sales representative',
      Type: 4,
      Values: team.length > 1 ? team.map(({ agent, name }) => ({ Id: agent, Value: name })) : [],
    },
  ],
  QuickFilters: {
    OnGoing: BOOKING_STATUSES.slice(0, 5).map(({ Id, Name }) => ({ Id, Name })),
    Completed: BOOKING_STATUSES.slice(5).map(({ Id, Name }) => ({ Id, Name })),
  },
});

/** Everything that an organisation set up, for one person of it. */
export const settingsLists = ({ code }: Organisation, team: Person[], projects: Project[]) => ({
  ...leadLists(code, projects),
  TimeRange: [
    { Text: 'This month', Value: 4 },
    { Text: 'Last 7 days', Value: 1 },
    { Text: 'Year to date', Value: 9 },
    { Text: 'Lifetime', Value: 99 },
  ],
  ReportTimeRange: [
    { Text: 'Last 7 days', Value: '1' },
    { Text: 'This month', Value: '4' },
    { Text: 'Year to date', Value: '9' },
  ],
  SortOptions: SORT_OPTIONS,
  SortOrder: {},
  CustomMessages: [],
  PropertyFilterSettings: projectFilters(),
  UnitStatusSettings: UNIT_STATUSES,
  BookingStatusSettings: BOOKING_STATUSES,
  ApprovalFilterSettings: approvalFilters,
  TransactionFilterSettings: transactionFilters(team),
});
