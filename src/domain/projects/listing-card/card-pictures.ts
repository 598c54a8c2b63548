import { computed, signal } from '@angular/core';

/** Opacity of an arrow: with nothing on its side, or with more to show. */
const DIMMED = 0.5;
const CLEAR = 1;

/** A card's pictures on a wide screen, of which one is shown. */
export class CardPictures {
  private readonly index = signal(0);
  readonly count = computed(() => this.pictures().length);
  readonly activeSlideIndex = this.index.asReadonly();
  readonly activeSlide = computed(() => this.pictures()[this.index()]);
  /** The last of several pictures is shown, so that the project's page has more to offer than the card. */
  readonly atEnd = computed(() => this.index() > 0 && this.index() === this.count() - 1);
  readonly showLeftControl = computed(() => (this.index() > 0 ? CLEAR : DIMMED));
  readonly showRightControl = computed(() => (this.index() < this.count() - 1 ? CLEAR : DIMMED));

  constructor(private readonly pictures: () => readonly string[]) {}

  /** Shows a picture; nothing changes where there is none. */
  setActiveSlide(index: number): void {
    if (index in this.pictures()) this.index.set(index);
  }
  goLeft(): void {
    this.setActiveSlide(this.index() - 1);
  }
  goRight(): void {
    this.setActiveSlide(this.index() + 1);
  }
}
