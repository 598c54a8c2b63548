import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import type { PDFDocumentProxy } from 'pdfjs-dist';
import { isMissingFile, NewRelease } from '#core/feedback/new-release';
import { indexList } from '#core/functions/lists';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import type { Size } from '#shared/util/element-size';
import { openPdf } from './open-pdf';
import { sizeOf } from './page-canvas';
import { PdfPageComponent } from './pdf-page.component';
import { zoomByPinch } from './scroll-zoom';

/** Pages within a screen's height of the view are drawn. */
const NEAR = '100% 0px';

/**
 * A PDF with its pages one below the other. A spinner shows until the first is drawn, or the file has failed. It is not
 * the app's loader, which blocks every tap: a file may take minutes, and the user must be able to close the viewer.
 */
@Component({
  selector: 'app-pdf-document',
  imports: [NvWidgetLoadingComponent, PdfPageComponent],
  template: `
    <div #sheet class="sheet" tabindex="-1">
      @if (opened(); as opened) {
        @for (index of pageIndexes(); track index) {
          <app-pdf-page
            [pdf]="opened.pdf"
            [number]="index + 1"
            [likelySize]="opened.firstSize"
            [near]="near()"
            [sheetWidth]="sheetWidth()"
            (settled)="status.set('shown')"
          />
        }
      }
    </div>
    <app-nv-widget-loading [loading]="status() === 'loading'" />
    @if (status() === 'failed') {
      <i class="owicon-document-pdf" aria-hidden="true"></i>
    }
  `,
  styleUrl: './pdf-document.component.scss',
  host: {
    role: 'document',
    tabindex: '0',
    '[attr.aria-label]': 'label() || null',
    '(click)': 'tapped.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PdfDocumentComponent {
  readonly url = input.required<string>();
  /** Names the document for screen readers. */
  readonly label = input('');
  readonly tapped = output();

  private readonly area = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly release = inject(NewRelease);
  private readonly sheet = viewChild.required<ElementRef<HTMLElement>>('sheet');
  private readonly pages = viewChildren<unknown, ElementRef<HTMLElement>>(PdfPageComponent, {
    read: ElementRef,
  });

  protected readonly opened = signal<{ pdf: PDFDocumentProxy; firstSize: Size } | null>(null);
  protected readonly status = signal<'loading' | 'shown' | 'failed'>('loading');
  protected readonly pageIndexes = computed(() => indexList(this.opened()?.pdf.numPages ?? 0));
  protected readonly near = signal<ReadonlySet<Element>>(new Set());
  protected readonly sheetWidth = signal(0);

  constructor() {
    effect((onCleanup) => {
      const [url, opening] = [this.url(), new AbortController()];
      untracked(() => void this.open(url, opening.signal));
      onCleanup(() => opening.abort());
    });
    afterNextRender(() => this.followWidth());
    afterRenderEffect((onCleanup) => {
      const options = { root: this.area, rootMargin: NEAR };
      const observer = new IntersectionObserver((entries) => this.noteNear(entries), options);
      for (const page of this.pages()) observer.observe(page.nativeElement);
      onCleanup(() => observer.disconnect());
    });
  }

  /** Lets the keys scroll, without the frame that the document has when Tab leads to it. */
  focus(): void {
    this.sheet().nativeElement.focus({ preventScroll: true });
  }

  private async open(url: string, signal: AbortSignal): Promise<void> {
    this.opened.set(null);
    this.status.set('loading');
    try {
      const pdf = await openPdf(url, signal);
      this.opened.set({ pdf, firstSize: sizeOf(await pdf.getPage(1)) });
    } catch (error) {
      // The error quotes the address, which may contain the sign-in token: it must not be logged.
      if (!signal.aborted) this.status.set('failed');
      if (isMissingFile(error)) void this.release.offerReload();
    }
  }

  /** Pages are stretched during a pinch, and drawn sharp after it. */
  private followWidth(): void {
    const sheet = this.sheet().nativeElement;
    const measure = () => this.sheetWidth.update((last) => sheet.clientWidth || last);
    zoomByPinch(this.area, sheet, measure);
    const observer = new ResizeObserver(measure);
    observer.observe(this.area);
    this.destroyRef.onDestroy(() => observer.disconnect());
  }

  private noteNear(entries: IntersectionObserverEntry[]): void {
    const near = new Set(this.near());
    for (const { target, isIntersecting } of entries) {
      if (isIntersecting) near.add(target);
      else near.delete(target);
    }
    this.near.set(near);
  }
}
