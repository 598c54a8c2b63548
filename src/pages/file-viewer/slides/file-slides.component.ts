import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import type { ViewerFile } from '#core/models/viewer-file';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MediaPreviewComponent } from '#domain/projects/slides/media-preview.component';
import { SlidesComponent } from '#domain/projects/slides/slides.component';
import { nearestSlide } from '../viewer-groups';
import { PictureSlideComponent } from './picture-slide.component';
import { VideoSlideComponent } from './video-slide.component';

/** Files to swipe through. Only the one in view and its two neighbours have any content. */
@Component({
  selector: 'app-file-slides',
  imports: [
    MediaPreviewComponent,
    PictureSlideComponent,
    SlidesComponent,
    TranslatePipe,
    VideoSlideComponent,
  ],
  templateUrl: './file-slides.component.html',
  styleUrl: './file-slides.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileSlidesComponent {
  readonly files = input.required<readonly ViewerFile[]>();
  /** The slide in view. */
  readonly index = model.required<number>();
  /** Another page covers this one: no video plays. */
  readonly paused = input(false);
  readonly pictureTapped = output();
  readonly tourTapped = output<ViewerFile>();

  protected readonly MediaKind = MediaKind;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly row = viewChild.required(SlidesComponent);
  /** The slide that an arrow has sent the row to, until it is in view. */
  private destination?: number;

  constructor() {
    // The row has no width until its page or modal shows, and another each time the phone turns.
    const observer = new ResizeObserver(() => this.row().show(this.index(), 'instant'));
    afterNextRender(() => observer.observe(this.host));
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  /** Shows a slide at once. */
  show(index: number): void {
    this.destination = undefined;
    this.index.set(index);
    this.row().show(index, 'instant');
  }

  /** Moves forward or back by the given number of files. A step in progress ends immediately, so that none is lost. */
  move(by: number): void {
    if (this.destination !== undefined) this.show(this.destination);
    const next = nearestSlide(this.index() + by, this.files().length);
    if (next === this.index()) return;
    this.destination = next;
    this.row().show(next);
  }

  protected follow(index: number): void {
    if (index !== this.index()) this.destination = undefined;
    // A hidden row loses its scroll position.
    if (this.host.clientWidth) this.index.set(nearestSlide(index, this.files().length));
  }

  protected isNear(slide: number): boolean {
    return Math.abs(slide - this.index()) <= 1;
  }
}
