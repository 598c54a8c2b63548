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
  const seen = [...(content?.querySelectorAll(CARD) ?? [])]
    .map((card) => ({ card, place: card.getBoundingClientRect() }))
    .filter(({ place }) => place.bottom > 0 && place.top < innerHeight);
  return () => {
    const moves = seen
      .filter(({ card }) => card.isConnected)
      .map(({ card, place }) => card.getBoundingClientRect().top - place.top);
    // One of them may be somewhere else in the list by now.
    const [least] = moves.sort((a, b) => Math.abs(a) - Math.abs(b));
    if (!least) return;
    // By a distance, since the list may still be rolling. At its top the reader sees what is new.
    void content?.getScrollElement().then((area) => area.scrollTop > 0 && area.scrollBy(0, least));
  };
}
