import { afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';
import { onBackKey } from '../../core/platform/back-key';
import { Modals } from '../../core/utility/modals';

/**
 * For the creation of a component that fills a modal window: the window is called what its header says,
 * and the back key of phones and Escape on keyboards close it.
 */
export function setUpWindow(close: () => void): void {
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  onBackKey(close);
  afterNextRender(() => nameAfterTitle(content));

  const listener = (event: KeyboardEvent) => {
    // The focus may lie on the window itself; one above it has an Escape of its own.
    const isOurs = content.parentElement?.contains(event.target as Node);
    if (event.key === 'Escape' && isOurs) close();
  };
  document.addEventListener('keydown', listener);
  inject(DestroyRef).onDestroy(() => document.removeEventListener('keydown', listener));
}

/** For the same creation: closes the window, once only, since a second tap would close the window below. */
export function windowCloser(): (...result: Parameters<Modals['close']>) => void {
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const windows = inject(Modals);
  let closed = false;
  return (...result) => {
    if (closed) return;
    closed = true;
    // Not simply the one on top: the request for a second factor may have come above it.
    void (content.closest('ion-modal')?.dismiss(...result) ?? windows.close(...result));
  };
}

/** The kit reads a name only when it makes the window, before there is a header. */
function nameAfterTitle(content: HTMLElement): void {
  const title = content.querySelector('ion-title')?.textContent?.trim();
  const dialog = content.closest('ion-modal')?.shadowRoot?.querySelector('[role="dialog"]');
  if (title) dialog?.setAttribute('aria-label', title);
}
