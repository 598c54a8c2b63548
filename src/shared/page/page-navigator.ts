import { DestroyRef, inject } from '@angular/core';
import { PageNavigator } from '../../core/navigation/page-navigator';
import { isCovered } from './while-shown';

/**
 * The navigator of the calling page. Once that page is covered or has gone it does nothing, so that a late reply moves
 * nobody away from where they went. Call it in an injection context.
 */
export function pageNavigator(): Pick<PageNavigator, 'open' | 'back'> {
  const navigator = inject(PageNavigator);
  const page = inject(DestroyRef);
  const covered = isCovered();
  const isLeft = () => page.destroyed || covered();
  return {
    open: async (...target) => !isLeft() && navigator.open(...target),
    back: () => {
      if (!isLeft()) navigator.back();
    },
  };
}
