import { Directive, effect, ElementRef, inject, input, output, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ScrollDetail } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { fromEvent } from 'rxjs';
import { Viewport } from '#core/platform/viewport';
import { elementOf } from '#shared/util/ionic-element';
import { scrollsOf } from '#shared/util/scroll-stream';

/** Pixels to scroll before the header moves. */
const THRESHOLD = 50;

/** Slides a page's header away while one scrolls down its content, and back while one scrolls up. */
@Directive({ selector: '[scrollHide]' })
export class ScrollHideDirective {
  /** The page's <ion-header>. */
  readonly scrollHeader = input.required<object>();
  /** Keeps the header in or out of view, however the content scrolls. */
  readonly fixedHeader = input<'shown' | 'hidden'>();
  readonly onShowHeader = output();
  readonly onHideHeader = output();

  private readonly viewport = inject(Viewport);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private area = this.host;
  private headerHidden = false;
  private lastScrollTop?: number;

  constructor() {
    const content = inject(IonContent, { self: true, optional: true });
    if (content) this.followContent(content);
    else
      fromEvent(this.host, 'scroll')
        .pipe(takeUntilDestroyed())
        .subscribe(() => this.scroll(this.host.scrollTop));
    effect(() => {
      const fixed = this.fixedHeader();
      if (fixed) untracked(() => (fixed === 'shown' ? this.show() : this.slideAway()));
    });
  }

  /** On a phone the distance of one movement of the finger counts. */
  onGestureScroll({ startY, currentY }: Pick<ScrollDetail, 'startY' | 'currentY'>): void {
    if (this.viewport.isDesktop() || this.fixedHeader()) return;
    // At the top the header is always there; the next movement up counts as its return.
    if (currentY <= 0) this.header.classList.remove('hideHeader');
    else if (currentY - startY > THRESHOLD) this.hide();
    else if (startY - currentY > THRESHOLD) this.show();
  }

  /** On a wide screen the distance since the last check counts. */
  scroll(position: number): void {
    if (!this.viewport.isDesktop() || this.fixedHeader()) return;
    const last = this.lastScrollTop;
    if (last !== undefined && Math.abs(position - last) < THRESHOLD) return;
    if (last !== undefined && position > last) this.hide();
    else this.show();
    this.lastScrollTop = Math.max(position, 0);
  }

  /** Call it after the page itself has scrolled the element, so that this doesn't hide the header. */
  keepHeader(): void {
    this.lastScrollTop = Math.max(this.lastScrollTop ?? 0, this.host.scrollTop);
  }

  private get header(): HTMLElement {
    return elementOf(this.scrollHeader());
  }

  private followContent(content: IonContent): void {
    void content.getScrollElement().then((area) => (this.area = area));
    scrollsOf(content)
      .pipe(takeUntilDestroyed())
      .subscribe((detail) => {
        this.onGestureScroll(detail);
        this.scroll(detail.scrollTop);
      });
  }

  private hide(): void {
    if (!this.headerHidden && this.hasRoomBelow()) this.slideAway();
  }

  private slideAway(): void {
    this.headerHidden = true;
    this.header.style.setProperty('--nv-header-height', `${this.header.offsetHeight}px`);
    this.header.classList.add('hideHeader');
    this.onHideHeader.emit();
  }

  private show(): void {
    if (!this.headerHidden) return;
    this.headerHidden = false;
    this.header.classList.remove('hideHeader');
    this.onShowHeader.emit();
  }

  /** The content grows by the header's height. Near its end that would push it back and the header in again. */
  private hasRoomBelow(): boolean {
    const { scrollHeight, clientHeight, scrollTop } = this.area;
    return scrollHeight - clientHeight - scrollTop >= this.header.offsetHeight;
  }
}
