import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import type { Translate } from '#core/models/translate';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

const titleIcon = 'owicon-street-view';

/** The zero state when the user has no leads at all. */
export function noLeads(translate: Translate, mayCreate: boolean): ZeroStateData {
  return {
    titleIcon,
    title: translate('lbl_ZeroStateDataLead'),
    body: translate(mayCreate ? 'txt_LinkAddLead' : 'txt_ZeroStateDataLead'),
    actionType: mayCreate ? ZeroStateActionType.BUTTON : 0,
    actionText: translate('txt_AddNewLeads'),
    actionIcon: 'owicon-plus-circled-o',
  };
}

/** The zero state when no lead passes the filter. */
export function noMatches(translate: Translate): ZeroStateData {
  return {
    titleIcon,
    title: translate('lbl_ZeroStateDataLeadFilter'),
    actionType: ZeroStateActionType.BUTTON,
    actionText: translate('lbl_ClearAllFilters'),
    actionIcon: 'noicon',
  };
}
