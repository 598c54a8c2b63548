import { inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { TranslationService } from '#core/translation/translation.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/** The zero state of a widget without leads, with a button to add one. Call it in an injection context. */
export function addLeadPrompt(bodyKey: string): ZeroStateData {
  const translation = inject(TranslationService);
  return {
    title: translation.translate('lbl_NoLeadsYet'),
    body: translation.translate(bodyKey),
    actionType: ZeroStateActionType.BUTTON,
    actionText: translation.translate('txt_AddNewLeads'),
  };
}
