import type { Endpoint } from '../contract/endpoint';
import type { Session } from '../records/sessions';
import { refuse } from './account-rules';

/** What an organisation may let its staff do with leads. */
type LeadRight =
  'AllowCreateProspect' | 'AllowEditProspect' | 'AllowAssignProspect' | 'AllowDeleteProspect';

/** The endpoints that ask for more than being one of the staff. */
const NEEDED: Partial<Record<string, LeadRight>> = {
  AddLeads: 'AllowCreateProspect',
  UpdateLeads: 'AllowEditProspect',
  UpdateStage: 'AllowEditProspect',
  UpdateStatus: 'AllowEditProspect',
  UpdateTask: 'AllowEditProspect',
  DeleteTask: 'AllowEditProspect',
  ReassignBuyer: 'AllowAssignProspect',
  DeleteLeads: 'AllowDeleteProspect',
};

/** What prospects need too: they name units in an enquiry, and share projects by e-mail. */
const FOR_EVERYBODY = ['GetAvailableUnitsForInterest', 'sendEmail2'];

export const NOT_ALLOWED = refuse('You are not allowed to do this.');

/** Whether the user has a right on leads. Prospects have none. */
export const hasRight = ({ organisation, prospect }: Session, right: LeadRight): boolean =>
  !prospect && !!organisation.switches[right];

function mayAsk(name: string, session: Session): boolean {
  const right = NEEDED[name];
  if (right) return hasRight(session, right);
  return !session.prospect || FOR_EVERYBODY.includes(name);
}

/** The endpoints of a subject that is for staff: they refuse prospects, and whoever lacks a right. */
export function forStaff(subject: Record<string, Endpoint>): Record<string, Endpoint> {
  const guarded = Object.entries(subject).map(([name, endpoint]): [string, Endpoint] => {
    const answer: Endpoint['answer'] = (body, call) =>
      mayAsk(name, call.session) ? endpoint.answer(body, call) : NOT_ALLOWED;
    return [name, { ...endpoint, answer }];
  });
  return Object.fromEntries(guarded);
}
