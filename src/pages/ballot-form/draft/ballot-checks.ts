import type { Translate } from '#core/models/translate';
import type { BallotDraft } from './ballot-draft';
import type { FormFault } from './field-block';

const SHORTEST_NUMBER = 5;

/** The first thing that keeps a draft from being sent, in the order of the form; a new ballot's number comes last. */
export function firstFault(draft: BallotDraft, translate: Translate): FormFault | undefined {
  return (
    (draft.covers('ballot') ? draft.details.check(translate) : undefined) ??
    buyersFault(draft, translate) ??
    unitsFault(draft, translate) ??
    numberFault(draft, translate)
  );
}

function buyersFault(draft: BallotDraft, translate: Translate): FormFault | undefined {
  if (!draft.covers('buyer')) return undefined;
  for (const buyer of draft.buyers()) {
    const fault = buyer.check(translate);
    if (fault) return fault;
  }
  return undefined;
}

/** An empty slot counts as a choice. A new ballot needs no interests. */
function unitsFault(draft: BallotDraft, translate: Translate): FormFault | undefined {
  if (draft.edit?.section === 'unit' && !draft.interests.rows().length)
    return { message: translate('mesg_SelectUnitInterest') };
  const needsPriority = draft.covers('unit-priority') && draft.setup.showsPriorities;
  return needsPriority && !draft.priorities.rows().length
    ? { message: 'Please select atleast one unit' }
    : undefined;
}

function numberFault({ edit, details }: BallotDraft, translate: Translate): FormFault | undefined {
  const name = 'BallotNumber';
  if (edit || !details.fields.some(({ FieldName }) => FieldName === name)) return undefined;
  const number = String((details.values()[name] as string | number | undefined) ?? '');
  return number.trim().length < SHORTEST_NUMBER
    ? { message: translate('mesg_InvalidBallot'), elementId: details.elementId(name) }
    : undefined;
}
