import { DOCUMENT, inject, Injectable } from '@angular/core';

/** A modal, popover, action sheet or alert. */
export type Overlay = Pick<HTMLIonModalElement, 'backdropDismiss' | 'dismiss' | 'onDidDismiss'> &
  HTMLElement;

/** The attribute of a modal that stays open when the page below it changes. */
export const OUTLIVES_PAGE = 'data-outlives-page';

const PRESENTED = ['ion-modal', 'ion-popover', 'ion-action-sheet', 'ion-alert']
  .map((name) => `${name}:not(.overlay-hidden)`)
  .join();

/** The overlays over the page now, and what Back does to them. The phone's menu is closed by Back, too. */
@Injectable({ providedIn: 'root' })
export class OpenOverlays {
  private readonly document = inject(DOCUMENT);
  /** What Back does in a modal, by the element of its content. */
  private readonly backHandlers = new Map<HTMLElement, () => void>();

  /** Lowest first. */
  all(): Overlay[] {
    const overlays = Array.from(this.document.querySelectorAll<Overlay>(PRESENTED));
    return overlays.sort((a, b) => levelOf(a) - levelOf(b));
  }

  /** Closes what was opened over this one and makes no sense without it. */
  closeAbove(overlay: HTMLElement): void {
    // Not by its place in `all`, which lacks it while it still opens.
    const above = this.all().filter((one) => levelOf(one) > levelOf(overlay));
    for (const one of above.filter(belongsToPage)) void one.dismiss(undefined, 'backdrop');
  }

  /** Lets the content of a modal decide what Back does, until the returned function is called. */
  handleBack(content: HTMLElement, handler: () => void): () => void {
    this.backHandlers.set(content, handler);
    return () => this.backHandlers.delete(content);
  }

  /** Whether Back is for an overlay or the menu, not for the page. */
  takesBack(): boolean {
    return !!this.openMenu() || this.all().length > 0;
  }

  /** Hands Back to the top overlay, which closes unless it refuses, or else to the menu. False when none is open. */
  back(): boolean {
    const top = this.all().at(-1);
    if (!top) {
      void this.closeMenu();
      return !!this.openMenu();
    }
    const [, handler] = [...this.backHandlers].find(([content]) => top.contains(content)) ?? [];
    if (handler) handler();
    else if (top.backdropDismiss) void top.dismiss(undefined, 'backdrop');
    return true;
  }

  /** Closes the phone's menu. While it still slides in Ionic refuses to, so it is closed as soon as it is open. */
  async closeMenu(): Promise<void> {
    const menu = this.openMenu();
    if (!menu) return;
    const isStill = new Promise((resolve) => {
      // A sign-out closes it even while it moves.
      for (const event of ['ionDidOpen', 'ionDidClose'])
        menu.addEventListener(event, resolve, { once: true });
    });
    if (!(await menu.isOpen())) await isStill;
    await menu.close();
  }

  private openMenu(): HTMLIonMenuElement | null {
    return this.document.querySelector('ion-menu.show-menu');
  }
}

/**
 * Whether an overlay closes with the page or modal below it. An alert that only informs may explain why that closes,
 * and one that must be answered is the app's.
 */
export function belongsToPage(overlay: Overlay): boolean {
  if (!isAlert(overlay)) return !overlay.hasAttribute(OUTLIVES_PAGE);
  return overlay.backdropDismiss && overlay.querySelectorAll('.alert-button').length > 1;
}

export function isAlert({ localName }: Overlay): boolean {
  return localName === 'ion-alert';
}

/** Ionic stacks overlays in the order in which they were made. */
function levelOf({ style }: HTMLElement): number {
  return Number(style.zIndex);
}
