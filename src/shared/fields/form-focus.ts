import { afterNextRender, ElementRef, inject, Injectable, Injector } from '@angular/core';
import { endEntry } from './end-entry';

/** The largest space, in pixels, above the element that the form scrolls to. */
const ROOM_ABOVE = 300;

/** Moves the focus and the scroll position of the form. */
@Injectable()
export class FormFocus {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  /** Leaves the text box that has the focus: amounts and dates count only then, and iOS keeps the focus at a tap on a button. */
  finishTyping(): void {
    endEntry(this.page);
  }

  /** Focuses the first failing field of an element, or the element itself, once the last change is drawn. */
  async moveTo(elementId: string): Promise<HTMLElement | undefined> {
    await new Promise<void>((resolve) => afterNextRender(resolve, { injector: this.injector }));
    const element = this.page.querySelector<HTMLElement>(`[id="${elementId}"]`);
    const target = element?.querySelector<HTMLElement>('.failing') ?? element;
    if (!target) return undefined;
    // Not its text box, for which a phone would bring up the keyboard.
    target.tabIndex = -1;
    target.focus({ preventScroll: true });
    return target;
  }

  /** Also scrolls there. Call it before an alert, which returns the focus, and with it the view, to where it was. */
  async reveal(elementId: string): Promise<void> {
    const target = await this.moveTo(elementId);
    const area = await this.page.querySelector('ion-content')?.getScrollElement();
    if (!area || !target) return;
    const distance = target.getBoundingClientRect().top - area.getBoundingClientRect().top;
    area.scrollTop += distance - Math.min(ROOM_ABOVE, area.clientHeight / 2);
  }
}
