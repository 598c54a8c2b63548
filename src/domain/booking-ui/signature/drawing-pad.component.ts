import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import SignaturePad from 'signature_pad';
import { elementSize, type Size } from '#shared/util/element-size';
import { type Drawing, fitted } from './signatories';

/** Sharp enough for print; more would only make the request longer. */
const MOST_PIXELS_PER_POINT = 2;

/** A surface to draw on with a finger or the mouse, as large as its host. */
@Component({
  selector: 'app-drawing-pad',
  template: `<canvas #canvas role="img" [attr.aria-label]="label()"></canvas>`,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    canvas {
      position: absolute;
      width: 100%;
      height: 100%;
      cursor: crosshair;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DrawingPadComponent {
  /** What the pad shows; further strokes are added to it. */
  readonly drawing = input<Drawing>();
  /** For screen readers. */
  readonly label = input('');
  /** The whole drawing, after each stroke. */
  readonly drawn = output<Drawing>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  private readonly size = elementSize(() => this.host);
  private pad?: SignaturePad;
  /** What is on the canvas. Drawing it again would wipe a stroke that has begun since. */
  private shown?: { drawing?: Drawing; size?: Size };

  constructor() {
    afterRenderEffect(() => {
      const [drawing, size] = [this.drawing(), this.size()];
      if (size && (size !== this.shown?.size || drawing !== this.shown.drawing))
        this.show(drawing, size);
    });
    inject(DestroyRef).onDestroy(() => this.pad?.off());
  }

  /** Sizing a canvas wipes it, so the strokes are drawn again. */
  private show(drawing: Drawing | undefined, size: Size): void {
    const canvas = this.canvas().nativeElement;
    const ratio = Math.min(devicePixelRatio, MOST_PIXELS_PER_POINT);
    canvas.width = size.width * ratio;
    canvas.height = size.height * ratio;
    canvas.getContext('2d')?.scale(ratio, ratio);
    this.pad ??= this.createPad(canvas);
    this.pad.fromData(fitted(drawing?.strokes ?? [], size));
    this.shown = { drawing, size };
  }

  private createPad(canvas: HTMLCanvasElement): SignaturePad {
    const pad = new SignaturePad(canvas, { minWidth: 1, maxWidth: 3 });
    pad.addEventListener('endStroke', () => {
      const drawing = { strokes: [...pad.toData()], image: pad.toDataURL() };
      this.shown = { ...this.shown, drawing };
      this.drawn.emit(drawing);
    });
    return pad;
  }
}
