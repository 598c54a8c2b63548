import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  DOCUMENT,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ScrollDetail } from '@ionic/angular';
import type { IonContent } from '@ionic/angular/ion-content';
import { fromEvent } from 'rxjs';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { scrollsOf } from '#shared/util/scroll-stream';

/** Within this many pixels from its top, a list needs no button. */
const THRESHOLD = 200;

/**
 * Scrolls back to the top of a long page; visible while scrolling up. It must be a direct child of the page's
 * <ion-content>, to stay clear of the page's footer.
 */
@Component({
  selector: 'app-scroll-top',
  imports: [TranslatePipe],
  template: `
    @if (isShown()) {
      <button
        type="button"
        class="owicon-arrow-up"
        [attr.aria-label]="'Back to top' | translate"
        (click)="scrollTop()"
      ></button>
    }
  `,
  styleUrl: './scroll-top.component.scss',
  host: { slot: 'fixed' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScrollTopComponent {
  /** The page's <ion-content>. */
  readonly scrollContent = input<IonContent>();
  /** Id of a plain element that scrolls, where there is no such content. */
  readonly elementId = input<string>();
  readonly onClick = output();

  private readonly showMe = signal(false);
  /** Whether the button shows, for elements that a page shows together with it. */
  readonly isShown = this.showMe.asReadonly();
  private readonly page = inject(DOCUMENT);
  private readonly destroyRef = inject(DestroyRef);
  private lastScrollTop = 0;

  constructor() {
    afterNextRender(() => {
      const content = this.scrollContent();
      if (content) this.followContent(content);
      else this.followElement();
    });
  }

  /** Handles a scroll movement of the page's content. */
  showButton({ scrollTop, deltaY }: Pick<ScrollDetail, 'scrollTop' | 'deltaY'>): void {
    if (scrollTop <= THRESHOLD || deltaY > 0) this.showMe.set(false);
    else if (deltaY < 0) this.showMe.set(true);
  }

  /** Handles the new scroll position of a plain element. */
  showButtonForDefaultElement(position: number): void {
    this.showMe.set(position > THRESHOLD && position < this.lastScrollTop);
    this.lastScrollTop = position;
  }

  scrollTop(): void {
    const content = this.scrollContent();
    if (content) void content.scrollToTop(500);
    else this.element?.scrollTo({ top: 0, left: 0, behavior: 'smooth' });
    this.onClick.emit();
  }

  private get element(): HTMLElement | null {
    return this.page.getElementById(this.elementId() ?? '');
  }

  private followContent(content: IonContent): void {
    scrollsOf(content, 100)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((detail) => this.showButton(detail));
  }

  private followElement(): void {
    const element = this.element;
    if (!element) return;
    fromEvent(element, 'scroll')
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.showButtonForDefaultElement(element.scrollTop));
  }
}
