/*
 * Builds the settings lists that a lead app reads: stages, statuses, tags, task types and buyer
 * forms with their choices. Small row makers give the entries of a list one shape, and `leadLists`
 * gathers the lists for one organisation, whose code decides the statuses and the access to
 * unassigned leads. `visitorSheet` fills another form through the same `withChoices`. `STAGES` is
 * more than display data, since `groupOf` in lead.ts sorts leads by it.
 */
import { type FormField, interestForm, leadForm, visitorForm } from './form-fields';
import { CAMPAIGNS, type Origin, SOURCES, attributeOf } from './lead-sources';
import type { Project } from './project';

/**
 * `end` is 0 for a stage that goes on, 1 for won and 2 for lost. Won and lost both become
 * terminal, which puts a lead in group 2 of `groupOf`; only lost asks for notes and turns red.
 */
const stage = (Id: string, Name: string, OrderNo: number, end = 0) => ({
  Id,
  Name,
  IconClass: end === 2 ? 'owicon-chevron-red' : 'owicon-chevron-purple',
  OrderNo,
  IsTerminal: end > 0,
  TerminalStatus: end,
  RequireNotes: end === 2,
});

/** The steps from the first contact to a sale. */
export const STAGES = [
  stage('S1', 'New', 1),
  stage('S2', 'Contacted', 2),
  stage('S3', 'Viewing', 3),
  stage('S4', 'Negotiation', 4),
  stage('S5', 'Offer', 5),
  stage('S6', 'Won', 90, 1),
  stage('S7', 'Lost', 99, 2),
];

const status = (Id: string, Name: string, Color: string, OrderNo: number) => ({
  Id,
  Name,
  IconClass: 'owicon-circle',
  Color,
  OrderNo,
});
/**
 * Shared by both forms of the list, so a status keeps its id whichever form an organisation gets.
 */
const HOT = status('T1', 'Hot', '#9c3200', 1);
const WARM = status('T2', 'Warm', '#8a5a00', 2);
const COLD = status('T3', 'Cold', '#2a5d86', 3);
/** No new lead can have it. */
const UNREACHABLE = status('T9', 'Not reachable', '#56616b', 99);

/** Three offered statuses show as chips, more as a list. */
export const statuses = (asList: boolean) =>
  asList
    ? [
        HOT,
        WARM,
        COLD,
        status('T4', 'Investor', '#5b5ba8', 4),
        status('T5', 'Returning', '#0a7d4c', 5),
        UNREACHABLE,
      ]
    : [HOT, WARM, COLD, UNREACHABLE];

/**
 * `passes` in lead-filter.ts compares the chosen tags with the literal 'F1', so the id has to
 * change in both places.
 */
const FAVOURITE = { Id: 'F1', Name: 'Favourite' };
/**
 * Ids follow the position, counted from 1: 'R' gives R1 for the first name. A name put in the
 * middle shifts the ids after it.
 */
const named = (prefix: string, names: string[]) =>
  names.map((Name, i) => ({ Id: `${prefix}${i + 1}`, Name }));

/** Why a lead may be lost. */
export const LOST_REASONS = named('R', [
  'Price',
  'Location',
  'Bought elsewhere',
  'No loan',
  'Not reachable',
]);

const task = (Id: number, Description: string, Active: boolean, Icon?: string) => ({
  Id,
  Description,
  Active,
  Icon,
});

/** A buyer's form with its choices. The app fills in agents and statuses itself. */
function withChoices(fields: FormField[], projects: Project[]): FormField[] {
  // `more` is spread last, so that it replaces the blank icon or attribute.
  const option = (Value: string | number, Label: string, more = {}) => ({
    Value,
    Label,
    IconClass: '',
    Attribute: '',
    ...more,
  });
  // Inactive origins can't be chosen. The places in an origin count within the `projects` given
  // here: [0, 1] becomes the ids of the first two, and a place beyond the end is dropped.
  const origins = (list: Origin[]) =>
    list
      .filter(({ inactive }) => !inactive)
      .map((one) => option(one.id, one.name, { Attribute: attributeOf(one, projects) }));
  const choices: Record<string, FormField['SelectionValues']> = {
    PropertyId: projects.map(({ id, name }) => option(id, name)),
    SourceId: origins(SOURCES),
    CampaignId: origins(CAMPAIGNS),
    StageId: STAGES.map(({ Id, Name, IconClass }) => option(Id, Name, { IconClass })),
  };
  // Copies each field, which leaves the shared form definitions as they were. A field without an
  // entry in `choices` keeps its own values.
  return fields.map((field) => ({
    ...field,
    SelectionValues: choices[field.FieldName] ?? field.SelectionValues,
  }));
}

/** The sheet that visitors fill in at the reception desk. */
export const visitorSheet = (projects: Project[]) => ({
  BuyerCustomFieldSettings: { BuyerFieldSettings: withChoices(visitorForm, projects) },
  Consent1: '<p>Yes, please tell me about new homes and open days.</p>',
  Consent2: '<p>We keep your details for this visit and give them to nobody else.</p>',
});

/** The settings lists that leads and tasks read. */
export const leadLists = (org: string, projects: Project[]) => ({
  CrmStageSettings: STAGES,
  CrmStatusSettings: statuses(org === 'CALLS'),
  CrmSettings: {
    Favourite: FAVOURITE,
    LostReason: LOST_REASONS,
    QuickFilters: [
      { Id: 'S1', Name: 'New', Type: 'Stage' },
      { Id: 'S3', Name: 'Viewing', Type: 'Stage' },
      { Id: 'T1', Name: 'Hot', Type: 'Status' },
      { ...FAVOURITE, Type: 'Tag' },
    ],
  },
  LeadConfigJson: { BuyerFieldSettings: withChoices(leadForm, projects.slice(0, 8)) },
  InterestConfigJson: { InterestCustomField: interestForm },
  TaskTypeList: [
    task(13, 'Phone', true, 'owicon-phone-o'),
    task(12, 'WhatsApp', true, 'owicon-whatsapp'),
    task(2, 'E-mail', true, 'owicon-mail-o'),
    task(11, 'Appointment', true, 'owicon-calendar'),
    task(14, 'Notes', false, 'owicon-document'),
    task(50, 'LINE', false),
  ],
  TaskNotes: {
    DefaultNotes: ['No answer', 'Call again tomorrow', 'Sent the price list'].map((Name, i) => ({
      Id: i + 1,
      Name,
    })),
  },
  DefaultActionTaskTitle: [
    { Id: '13', Name: 'Called' },
    { Id: '12', Name: 'WhatsApp sent' },
    { Id: '2', Name: 'E-mail sent' },
    { Id: '50', Name: 'LINE sent' },
  ],
  UnassignedLeadsAccess: org !== 'VIEW',
  AgeingLeadLimit: 30,
});
