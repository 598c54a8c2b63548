import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { Size } from '#shared/util/element-size';
import { drawPage, sizeOf, textOf } from './page-canvas';

/** A page of a PDF. It always keeps its place, and has a drawing only while it is near the view. */
@Component({
  selector: 'app-pdf-page',
  imports: [TranslatePipe],
  template: `
    @if (failed()) {
      <p>{{ 'lbl_ErrorProcessingRequest' | translate }}</p>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      width: min(100%, var(--zoom) * var(--width));
      margin: 0 auto calc(var(--zoom) * var(--nv-2));
      background: var(--nv-paper);
      transition: none;
      pointer-events: none; // a pinch would end with the canvas that it began on
    }

    p {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      padding: var(--nv-4);
      color: var(--nv-mute);
      text-align: center;
    }
  `,
  host: {
    '[style.--width.px]': 'size().width',
    '[style.aspect-ratio]': 'size().width / size().height',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PdfPageComponent {
  readonly pdf = input.required<PDFDocumentProxy>();
  /** Counted from 1. */
  readonly number = input.required<number>();
  /** The size to keep until the page's own is known. */
  readonly likelySize = input.required<Size>();
  /** The pages that are near the view. */
  readonly near = input.required<ReadonlySet<Element>>();
  /** The width of the document; the page is redrawn when it changes. */
  readonly sheetWidth = input.required<number>();
  /** It is drawn, or can't be. */
  readonly settled = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isNear = computed(() => this.near().has(this.host));
  private page?: PDFPageProxy;
  protected readonly size = linkedSignal(this.likelySize);
  protected readonly failed = signal(false);

  constructor() {
    afterRenderEffect((onCleanup) => {
      if (!this.isNear()) return this.clear();
      const drawing = new AbortController();
      const sheetWidth = this.sheetWidth();
      untracked(() => void this.draw(sheetWidth, drawing.signal));
      onCleanup(() => drawing.abort());
    });
  }

  /** The last drawing stays until the new one is ready. */
  private async draw(sheetWidth: number, signal: AbortSignal): Promise<void> {
    try {
      this.page = await this.pdf().getPage(this.number());
      const size = sizeOf(this.page);
      // The element still has the width of the likely size.
      const width = this.host.clientWidth * Math.max(1, size.width / this.size().width);
      this.size.set(size);
      const canvas = await drawPage(this.page, Math.min(width, sheetWidth), signal);
      this.show(canvas);
      this.failed.set(false);
      // For screen readers; a page without it can still be looked at.
      void textOf(this.page).then(
        (text) => (canvas.textContent = text),
        () => undefined,
      );
    } catch {
      if (!signal.aborted) this.failed.set(!this.host.querySelector('canvas'));
    }
    if (!signal.aborted) this.settled.emit();
  }

  private clear(): void {
    this.show();
    this.page?.cleanup();
  }

  private show(canvas?: HTMLCanvasElement): void {
    const last = this.host.querySelector('canvas');
    if (last) last.width = 0; // Safari frees a canvas only then
    last?.remove();
    if (canvas) this.host.append(canvas);
  }
}
