import { DestroyRef, ElementRef, inject } from '@angular/core';

/**
 * For a page's creation: runs each time the page comes on screen. What it answers runs when the page leaves the
 * screen, be it that it ends or that another page covers it.
 */
export function whileShown(start: () => () => void): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let end: (() => void) | undefined;
  const leave = () => {
    end?.();
    end = undefined;
  };
  page.addEventListener('ionViewWillEnter', () => {
    leave();
    end = start();
  });
  page.addEventListener('ionViewWillLeave', leave);
  inject(DestroyRef).onDestroy(leave);
}

/** Something that several pages may ask for: it ends with the last of them, since a page comes before the one it follows goes. */
export class SharedWish {
  private wishes = 0;

  constructor(private readonly grant: (granted: boolean) => void) {}

  /** Asks for it, and answers how to give it up. */
  readonly make = (): (() => void) => {
    this.wishes += 1;
    this.grant(true);
    return () => {
      this.wishes -= 1;
      if (!this.wishes) this.grant(false);
    };
  };
}
