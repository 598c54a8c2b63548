import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { LoadFailureComponent } from './load-failure.component';

/** A list that grows at its end: a `CardPager` or a `PagedList`. */
export interface Pager {
  shown(): readonly unknown[];
  showMore(): unknown;
  isLoadingMore?(): boolean;
  failed?(): boolean;
}

/** Stands behind the last card of a list. Whenever it is in view or nearly, the next page comes. */
@Component({
  selector: 'app-more-cards',
  imports: [IonSpinner, LoadFailureComponent, TranslatePipe],
  template: `
    <span #zone class="zone"></span>
    @if (pager().isLoadingMore?.()) {
      <ion-spinner name="crescent" aria-hidden="true" />
    } @else if (hasFailedEmpty()) {
      <app-load-failure (reload)="pager().showMore()" />
    } @else if (pager().failed?.()) {
      <button type="button" class="nv-more" (click)="pager().showMore()">
        {{ 'btn_Reload' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      justify-items: center;
      min-height: 1px;
    }

    .zone {
      position: absolute;
      bottom: 0;
      width: 1px;
      height: 300px;
      pointer-events: none;
    }

    ion-spinner {
      margin: var(--nv-3);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MoreCardsComponent {
  readonly pager = input.required<Pager>();

  /** Reaches up into the list, so that a page is asked for before the reader is at the end. */
  private readonly zone = viewChild.required<ElementRef<HTMLElement>>('zone');

  constructor() {
    const observer = new IntersectionObserver((entries) => {
      // The end of an empty list is always in view: its failed first page waits for the button.
      if (entries.at(-1)?.isIntersecting && !this.hasFailedEmpty()) this.pager().showMore();
    });
    // Anew after each page: on a tall window the end may still be in view, and that is only told once.
    afterRenderEffect(() => {
      this.pager().shown();
      observer.disconnect();
      observer.observe(this.zone().nativeElement);
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  protected hasFailedEmpty(): boolean {
    return !!this.pager().failed?.() && !this.pager().shown().length;
  }
}
