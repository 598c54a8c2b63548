import type { LeadAction } from '#core/constants/lead-codes';
import type { ServiceError } from '#core/models/service-response';
import { type CheckVerdict, verdictOf } from './check-verdict';
import { changeOf } from './lead-changes';

const asks = { Body: 'Has open tasks', Type: null };
const blocks = { Body: 'Is blocked', Type: 1 };
const wordless = { Title: '', Type: 1 };
const error = (Code: string, ...CustomMessages: object[]): ServiceError => ({
  Code,
  CustomMessages,
});

// prettier-ignore
it.each<[LeadAction, number, ServiceError | undefined, CheckVerdict]>([
  ['moveLead', 1, undefined, { show: 'modal', messages: [] }],
  ['moveLead', 1, error('105', asks), { show: 'modal', messages: [asks] }],
  ['moveLead', 1, error('105', asks, blocks), { show: 'warning', message: asks }],
  ['moveLead', 1, error('105', wordless, asks), { show: 'warning', message: asks }],
  ['moveLead', 1, { ...error('105', wordless), Message: 'No right' }, { show: 'warning', message: { Body: 'No right' } }],
  ['moveMultiple', 1, error('105', blocks), { show: 'modal', messages: [blocks] }],
  ['reassignLead', 1, error('104', blocks), { show: 'warning', message: blocks }],
  ['updateStatus', 1, error('104', blocks), { show: 'modal', messages: [] }],
  ['deleteMultiple', 1, error('101', asks), { show: 'deleteQuestion', message: asks }],
  ['deleteLead', 1, error('1', blocks), { show: 'warning', message: blocks }],
  ['deleteLead', 1, error('1', wordless, blocks), { show: 'warning', message: blocks }],
  ['deleteLead', 1, { ...error('1', wordless), Message: 'No right' }, { show: 'error', text: 'No right' }],
  ['deleteMultiple', 2, error('1', blocks), { show: 'modal', messages: [blocks] }],
  ['deleteMultiple', 2, { Code: '1', Message: 'No right' }, { show: 'error', text: 'No right' }],
  ['deleteLead', 1, undefined, { show: 'error' }],
])('follows the check of %s for %i with %j', (kind, count, Error, verdict) => {
  const leads = Array.from({ length: count }, (_, Id) => ({ Id }));
  expect(verdictOf({ Error }, { change: changeOf(kind)!, kind, leads })).toEqual(verdict);
});
