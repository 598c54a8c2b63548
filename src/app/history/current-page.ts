import { afterEveryRender, DOCUMENT, effect, inject, Injectable, signal } from '@angular/core';
import { Language } from '#core/constants/user-codes';
import { OpenOverlays } from '#core/platform/open-overlays';
import { GlobalService } from '#core/state/global.service';

const APP_NAME = 'Norvale';

const languageTags: Readonly<Record<string, string>> = {
  [Language.Chinese]: 'zh',
  [Language.Thai]: 'th',
  [Language.Indonesian]: 'id',
  [Language.Japanese]: 'ja',
  [Language.Vietname]: 'vi',
};

/**
 * Keeps the focus, and the document's title and language, in step with the page on screen. Ionic's own focus manager
 * isn't used: it takes the element that it returns to out of the tab order, and returns to the first one ever tapped.
 */
@Injectable({ providedIn: 'root' })
export class CurrentPage {
  private readonly document = inject(DOCUMENT);
  private readonly overlays = inject(OpenOverlays);
  private readonly page = signal<HTMLElement | undefined>(undefined);
  /** What had the focus when a page was covered. */
  private readonly lastFocus = new WeakMap<HTMLElement, Element | null>();

  constructor() {
    const globals = inject(GlobalService);
    this.onPageEvent('ionViewWillLeave', (page) =>
      this.lastFocus.set(page, this.document.activeElement),
    );
    this.onPageEvent('ionViewDidEnter', (page) => {
      this.page.set(page);
      this.focus(page);
    });
    effect(() => {
      this.document.documentElement.lang = languageTags[String(globals.User?.Language)] ?? 'en';
    });
    // A title may come with the page's data, long after the page.
    afterEveryRender(() => this.showTitle());
    effect(() => this.showTitle());
  }

  private onPageEvent(name: string, handle: (page: HTMLElement) => void): void {
    const listener = ({ target }: Event) => {
      const isRouted = (target as Element).parentElement?.localName === 'ion-router-outlet';
      if (isRouted) handle(target as HTMLElement);
    };
    this.document.addEventListener(name, listener, { capture: true }); // they don't bubble
  }

  private focus(page: HTMLElement): void {
    if (page.contains(this.document.activeElement) || this.overlays.all().length) return;
    const last = this.lastFocus.get(page);
    // Not a text box, for which a phone would bring its keyboard up again.
    if (last instanceof HTMLElement && page.contains(last) && !last.matches('input, textarea'))
      last.focus({ preventScroll: true });
    if (page.contains(this.document.activeElement)) return;
    page.tabIndex = -1;
    page.focus({ preventScroll: true });
  }

  private showTitle(): void {
    const parts = Array.from(this.page()?.children ?? []);
    const header = parts.find(({ localName }) => localName === 'ion-header');
    const shown = header?.querySelector<HTMLElement>('ion-title, h1');
    // Analytics and the browser's history keep titles, so a page about a person has one without the name.
    const name = (shown?.dataset['documentTitle'] ?? shown?.textContent)?.trim();
    const title = name ? `${name} · ${APP_NAME}` : APP_NAME;
    if (this.document.title !== title) this.document.title = title;
  }
}
