import { afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { Modals } from '#core/modals/modals';
import { OpenOverlays } from '#core/platform/open-overlays';

/**
 * Sets up the component that fills a modal: the modal is named after its header, and Back and Escape call `leave`,
 * which closes it, asks first or refuses. They do nothing while the loader covers everything: a form that closed then
 * would be saved without its opener hearing of it. Call it in an injection context.
 */
export function setUpModal(leave: () => void): void {
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const destroyRef = inject(DestroyRef);
  const overlays = inject(OpenOverlays);
  const loading = inject(LoadingService);
  const leaveUnlessSending = () => {
    if (!loading.coversAll) leave();
  };
  destroyRef.onDestroy(overlays.handleBack(content, leaveUnlessSending));
  afterNextRender(() => nameAfterTitle(content));

  const listener = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || content.inert) return;
    // When the focused button is removed the body gets the focus, and the key is for the overlay on top.
    const target = event.target === document.body ? overlays.all().at(-1) : event.target;
    // The modal itself may have the focus; one above it has an Escape of its own.
    if (target && content.closest('ion-modal')?.contains(target as Node)) leaveUnlessSending();
  };
  document.addEventListener('keydown', listener);
  destroyRef.onDestroy(() => document.removeEventListener('keydown', listener));
}

/**
 * Returns the function that closes the calling component's modal, once only. Kept in a public `closeModal`, it gives
 * openers the type of the result. Call it in an injection context.
 */
export function modalCloser<Data = unknown>(): (data?: Data, role?: string) => void {
  const content = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const modals = inject(Modals);
  const overlays = inject(OpenOverlays);
  let closed = false;
  return (...result) => {
    if (closed) return;
    closed = true;
    // While the modal fades, a second tap on its button would send the form again.
    content.inert = true;
    const modal = content.closest('ion-modal');
    if (!modal) return void modals.close(...result);
    // A form also closes by itself, when the hold of its unit ends, and a search may be open above it then.
    overlays.closeAbove(modal);
    void modal.dismiss(...result);
  };
}

/** Ionic reads a name only when it creates the modal, before there is a header. */
function nameAfterTitle(content: HTMLElement): void {
  const title = content.querySelector('ion-title')?.textContent?.trim();
  const dialog = content.closest('ion-modal')?.shadowRoot?.querySelector('[role="dialog"]');
  if (title) dialog?.setAttribute('aria-label', title);
}
