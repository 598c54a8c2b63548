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
  untracked,
} from '@angular/core';
import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import type { Size } from '#shared/util/element-size';
import { drawPage, sizeOf } from './page-canvas';

/** A page of a PDF. It always keeps its place, and holds a drawing only while it is near the view. */
@Component({
  selector: 'app-pdf-page',
  template: '',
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
  /** The width of the document; the page is drawn anew when it changes. */
  readonly sheetWidth = input.required<number>();
  /** It is drawn, or can't be. */
  readonly settled = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isNear = computed(() => this.near().has(this.host));
  private page?: PDFPageProxy;
  protected readonly size = linkedSignal(this.likelySize);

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
      this.show(await drawPage(this.page, Math.min(width, sheetWidth), signal));
    } catch {
      // A page that can't be read stays white; the others may be fine.
    }
    if (!signal.aborted) this.settled.emit();
  }

  private clear(): void {
    this.show();
    this.page?.cleanup();
  }

  private show(...canvas: HTMLCanvasElement[]): void {
    const last = this.host.querySelector('canvas');
    this.host.replaceChildren(...canvas);
    if (last) last.width = 0; // Safari frees a canvas only then
  }
}
