import { inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/**
 * The zero state of a widget without leads. Users who may create leads get a button for it. Call it in an injection
 * context.
 */
export function addLeadPrompt(bodyKey: string): ZeroStateData {
  const { translate } = inject(TranslationService);
  const mayCreate = inject(Rights).mayCreateLeads();
  return {
    title: translate('lbl_NoLeadsYet'),
    body: translate(mayCreate ? bodyKey : 'txt_ZeroStateDataLead'),
    actionType: mayCreate ? ZeroStateActionType.BUTTON : 0,
    actionText: translate('txt_AddNewLeads'),
  };
}
