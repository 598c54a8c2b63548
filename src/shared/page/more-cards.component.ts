import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { strokesDown } from '#shared/util/scroll-strokes';
import { holdPlace } from './hold-place';
import { LoadFailureComponent } from './load-failure.component';

/** A list that grows at its end: a `CardPager` or a `PagedList`. */
export interface Pager {
  shown(): readonly unknown[];
  showMore(): unknown;
  isLoadingMore?(): boolean;
  failed?(): boolean;
}

/** Goes after the last card of a list. Whenever it is in view or nearly so, the next page is loaded. */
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
      top: -299px; /* the spinner must not push it out of view: as it returned, another page would be asked for */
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

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  /** Reaches up into the list, so that a page is asked for before the reader is at the end. */
  private readonly zone = viewChild.required<ElementRef<HTMLElement>>('zone');

  constructor() {
    // `shown` may stand for the last group alone. That others have grown shows in the end of the loading.
    holdPlace(this.host, () => [this.pager().shown(), this.pager().isLoadingMore?.()]);
    let observer: IntersectionObserver | undefined;
    const look = () => {
      const list = this.pager().shown();
      observer?.disconnect();
      observer = new IntersectionObserver((entries) => {
        // A busy browser reports late: the list may have grown since, and its end be far below.
        const isInView = entries.at(-1)?.isIntersecting && this.pager().shown() === list;
        // The end of an empty list is always in view: its failed first page waits for the button.
        if (isInView && !this.hasFailedEmpty()) this.pager().showMore();
      });
      observer.observe(this.zone().nativeElement);
    };
    // Runs again after each page, since it reads the list: on a tall window the end may still be in view, which is only
    // reported once.
    afterRenderEffect(look);
    // A list that grows above the reader also leaves the end in view, with nothing new there. Then each further scroll
    // movement loads one page; a failed one waits for the button.
    afterNextRender(() => {
      const area = this.host.closest('ion-content');
      if (area)
        strokesDown(area)
          .pipe(takeUntilDestroyed(this.destroyRef))
          .subscribe(() => !this.pager().failed?.() && look());
    });
    this.destroyRef.onDestroy(() => observer?.disconnect());
  }

  protected hasFailedEmpty(): boolean {
    return !!this.pager().failed?.() && !this.pager().shown().length;
  }
}
