import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import type { CardPager } from './card-pager';

/** Stands behind the last card of a list. Whenever it can be seen, the next page of cards comes. */
@Component({
  selector: 'app-more-cards',
  template: '',
  styles: ':host { display: block; height: 1px; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MoreCardsComponent {
  readonly pager = input.required<CardPager<unknown>>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)?.isIntersecting) this.pager().showMore();
    });
    // Anew after each page: on a tall window the end may still be in view, and that is only told once.
    afterRenderEffect(() => {
      this.pager().shown();
      observer.unobserve(element);
      observer.observe(element);
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
