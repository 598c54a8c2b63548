import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { SlidesComponent } from '#domain/projects/slides/slides.component';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { ProjectDetailState } from '../project-detail-state';
import { MediaPictureComponent } from './media-picture.component';
import { mediaGroups, mediaSlides } from './media-slides';
import { ALL_MEDIA, MediaViewing } from './media-viewing';
import { ThumbnailPanelComponent } from './thumbnail-panel.component';

/** A project's pictures, films and tours to swipe through; a wide screen adds their thumbnails. */
@Component({
  selector: 'app-media-carousel',
  imports: [
    LoadFailureComponent,
    MediaPictureComponent,
    SlidesComponent,
    ThumbnailPanelComponent,
    TranslatePipe,
  ],
  providers: [MediaViewing],
  templateUrl: './media-carousel.component.html',
  styleUrl: './media-carousel.component.scss',
  host: { '[class.empty]': '!mediaDisplayArray().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaCarouselComponent {
  /** Absent while it is loading. */
  readonly project = input<ProjectRecord>();
  /** The user asks for the project's media again. */
  readonly reload = output();

  private readonly detail = inject(ProjectDetailState);
  protected readonly viewing = inject(MediaViewing);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly slides = viewChild(SlidesComponent);
  protected readonly allMedia = ALL_MEDIA;

  protected readonly mediaDisplayArray = computed(() => mediaSlides(this.project() ?? {}));
  protected readonly mediaGroups = computed(() => mediaGroups(this.project() ?? {}));
  protected readonly activeMediaIndex = computed(() => this.slides()?.index() ?? 0);
  protected readonly activeMedia = computed(
    () => this.mediaDisplayArray()[this.activeMediaIndex()],
  );
  /** How many there are of each kind, whether the carousel shows them or not. */
  protected readonly counts = computed(() => {
    const { ListImages, ListVideos, ListVirtualTours } = this.project() ?? {};
    return [
      { icon: 'owicon-photo', count: ListImages?.length },
      { icon: 'owicon-video-o', count: ListVideos?.length },
      { icon: 'owicon-virtualtour', count: ListVirtualTours?.length },
    ].filter(({ count }) => count);
  });

  protected ionSlideDidChange(): void {
    this.detail.report('IMAGESWIPE');
  }

  protected gotoSlide(index: number): void {
    this.slides()?.show(index, 'instant');
  }

  protected onExpandClick(): void {
    const slide = this.activeMedia();
    if (slide) this.viewing.opengallery(slide);
  }
}
