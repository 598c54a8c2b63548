import { afterNextRender, DestroyRef, effect, EnvironmentInjector, inject } from '@angular/core';

/** A card of a long list, but not a block of them. */
const CARD = '.nv-list-item:not(:has(.nv-list-item))';

/**
 * Keeps the cards in view where they are while others come or go above them. Other browsers do so by themselves, those
 * on iPhones don't. `follow` reads the signals that change the cards. Call it in an injection context.
 */
export function holdPlace(host: HTMLElement, follow: () => unknown): void {
  if (CSS.supports('overflow-anchor', 'auto')) return;
  const injector = inject(EnvironmentInjector);
  const destroyRef = inject(DestroyRef);
  // Inputs have no values before.
  afterNextRender(() => {
    // With the component's injector it would run after the cards have changed.
    const holding = effect(
      () => {
        follow();
        const putBack = rememberPlaces(host.closest('ion-content'));
        afterNextRender(putBack, { injector });
      },
      { injector },
    );
    destroyRef.onDestroy(() => holding.destroy());
  });
}

/** Returns a function that scrolls by as much as the cards in view have moved since. */
function rememberPlaces(content: HTMLIonContentElement | null): () => void {
  // The content itself moves while the page's header slides.
  const topOf = (card: Element) =>
    card.getBoundingClientRect().top - (content?.getBoundingClientRect().top ?? 0);
  const seen = [...(content?.querySelectorAll(CARD) ?? [])]
    .filter(isInView)
    .map((card) => ({ card, top: topOf(card) }));
  return () => {
    const moves = seen
      .filter(({ card }) => card.isConnected)
      .map(({ card, top }) => topOf(card) - top);
    // One of them may be somewhere else in the list by now.
    const [least] = moves.sort((a, b) => Math.abs(a) - Math.abs(b));
    if (content && least) void scrollBy(content, least);
  };
}

/**
 * Does the same for the cards below an element whose height changes, also by an animation. Call it in an injection
 * context.
 */
export function holdPlaceBelow(element: HTMLElement): void {
  if (CSS.supports('overflow-anchor', 'auto')) return;
  let height = 0;
  const observer = new ResizeObserver(() => {
    const content = element.closest('ion-content');
    if (!content?.offsetHeight) return; // the page is covered
    const growth = element.offsetHeight - height;
    height += growth;
    const end = element.getBoundingClientRect().bottom - growth;
    if (end <= content.getBoundingClientRect().top) void scrollBy(content, growth);
  });
  observer.observe(element);
  inject(DestroyRef).onDestroy(() => observer.disconnect());
}

/** Scrolls by a distance, not to a position, since the list may still be rolling. At its top one sees what is new. */
async function scrollBy(content: HTMLIonContentElement, distance: number): Promise<void> {
  const area = await content.getScrollElement();
  if (area.scrollTop > 0) area.scrollBy(0, distance);
}

function isInView(element: Element): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return bottom > 0 && top < innerHeight;
}
