import { computed, DestroyRef, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { IonContent } from '@ionic/angular/ion-content';
import { Viewport } from '#core/platform/viewport';
import { scrollsOf } from '#shared/util/scroll-stream';

/** The assumed height of a row of cards, in pixels. */
const ROW_HEIGHT = 300;
/** Milliseconds between two checks of the scroll position. */
const PAUSE = 100;

/**
 * Draws a long list of cards in pages: one more each time that the reader comes near its end. A page creates it, lets
 * it `follow` its content, and puts an `<app-more-cards>` after the last card.
 */
export class CardPager<T> {
  private readonly isDesktop = inject(Viewport).isDesktop();
  private readonly destroyRef = inject(DestroyRef);
  private readonly pageSize = this.isDesktop ? 20 : 10;
  private readonly cardsPerRow = this.isDesktop ? 3 : 1;
  /** A new list starts with its first page. */
  private readonly pages = linkedSignal<readonly T[], number>({
    source: () => this.list(),
    computation: (_, before) => (this.options.keepsPages && before ? before.value : 1),
  });

  /** The entries to draw. */
  readonly shown = computed(() => this.list().slice(0, this.pages() * this.pageSize));

  /**
   * @param options `keepsPages` draws as many pages of a new list as of the last, so that the reader keeps the place.
   */
  constructor(
    private readonly list: () => readonly T[],
    private readonly options: { keepsPages?: boolean } = {},
  ) {}

  /** Draws one more page, if there is one. */
  showMore(): void {
    if (this.shown().length < this.list().length) this.pages.update((pages) => pages + 1);
  }

  follow(content: IonContent): void {
    scrollsOf(content, PAUSE)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(({ scrollTop }) => this.scrolledTo(scrollTop));
  }

  scrolledTo(scrollTop: number): void {
    const passed = (scrollTop / ROW_HEIGHT) * this.cardsPerRow;
    if (passed >= this.pages() * this.pageSize) this.showMore();
  }
}
