import { DestroyRef, ElementRef, inject } from '@angular/core';
import { OpenForms } from '#core/feedback/open-forms';
import { endEntry } from './end-entry';

/**
 * Whatever would close the calling page or modal asks first while `isFilled`: the page's cross, Back, the menu, a push
 * message. Returns the question for what ends the form without leaving the page; it resolves with whether the form may
 * go. Call it in an injection context.
 */
export function asksBeforeLeaving(isFilled: () => boolean): () => Promise<boolean> {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const forms = inject(OpenForms);
  const form = { element, isFilled };
  inject(DestroyRef).onDestroy(forms.add(form));
  return async () => {
    endEntry(element);
    return !isFilled() || forms.mayGo([form]);
  };
}
