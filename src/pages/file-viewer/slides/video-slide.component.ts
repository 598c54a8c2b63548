import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  type OnDestroy,
  viewChild,
} from '@angular/core';
import type { ViewerFile } from '#core/models/viewer-file';
import { VideoSaving } from '../menu/video-saving';

/** Plays a video for as long as it exists, and shows the progress of its download. */
@Component({
  selector: 'app-video-slide',
  template: `
    <video
      #player
      autoplay
      controls
      playsinline
      controlslist="nodownload noremoteplayback"
      [attr.aria-label]="file().Title"
      [attr.poster]="file().Thumbnail || null"
      [src]="file().Url"
    ></video>
    @if (progressText(); as text) {
      <p role="status">{{ text }}</p>
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: var(--video-inset) 0;
    }

    video {
      width: 100%;
      height: 100%;
    }

    p {
      position: absolute;
      inset: var(--ion-safe-area-top, 0) 0 auto;
      padding: var(--nv-2) var(--nv-4);
      background: var(--nv-veil);
      font: var(--nv-small);
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoSlideComponent implements OnDestroy {
  readonly file = input.required<ViewerFile>();

  private readonly saving = inject(VideoSaving);
  private readonly player = viewChild<ElementRef<HTMLVideoElement>>('player');

  protected readonly progressText = computed(() => this.saving.progressOf(this.file().Url));

  /** A player that is only removed continues to load, and on some phones to play. */
  ngOnDestroy(): void {
    const player = this.player()?.nativeElement;
    player?.removeAttribute('src');
    player?.load();
  }
}
