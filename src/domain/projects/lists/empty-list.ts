import { inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { TranslationService } from '#core/translation/translation.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/** The zero state of an empty project list. With a filter in force it offers to clear that. */
export function emptyList(): (titleIcon: string, isFiltered: boolean) => ZeroStateData {
  const translation = inject(TranslationService);
  return (titleIcon, isFiltered) =>
    isFiltered
      ? {
          titleIcon,
          title: translation.translate('lbl_ZeroStateProjects'),
          actionType: ZeroStateActionType.BUTTON,
          actionText: translation.translate('lbl_ClearAllFilters'),
          actionIcon: 'noicon',
        }
      : { titleIcon, title: translation.translate('lbl_NoProjects') };
}
