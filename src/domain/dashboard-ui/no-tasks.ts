import { inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { TaskList } from '#domain/dashboard/figures/task-lists';
import { worded } from '#domain/dashboard/figures/verdicts';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/** Returns the function that builds the zero state of a list without tasks. Call it in an injection context. */
export function noTasksZeroState(): (told?: TaskList['zeroState']) => ZeroStateData {
  const tasks = inject(TaskHelperService);
  const translation = inject(TranslationService);
  const { mayCreateLeads } = inject(Rights);
  return (told) => {
    const plain = tasks.getZeroStateDataForTodaysTasks();
    if (!told?.message) return plain;
    const suggestsNewLead = told.suggestsNewLead && mayCreateLeads();
    const action = suggestsNewLead
      ? {
          actionType: ZeroStateActionType.BUTTON,
          actionText: translation.translate('txt_AddNewLead'),
          actionIcon: 'owicon-plus-circled-o',
        }
      : { actionText: translation.translate('lbl_ViewOpenLead') };
    return worded({ ...plain, ...action }, told.message);
  };
}
