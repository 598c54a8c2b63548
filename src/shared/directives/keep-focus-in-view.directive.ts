import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** Keeps the field that is typed into in view when the keyboard shrinks a form's content. Ionic overlooks the footer. */
@Directive({ selector: 'ion-content[appKeepFocusInView]' })
export class KeepFocusInViewDirective {
  constructor() {
    const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const observer = new ResizeObserver(() => {
      const field = content.querySelector(':is(ion-input, ion-textarea):focus-within');
      const isCovered =
        field && field.getBoundingClientRect().bottom > content.getBoundingClientRect().bottom;
      if (isCovered) field.scrollIntoView({ block: 'center' });
    });
    observer.observe(content);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
