import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { PictureDirective } from '#domain/projects/slides/picture.directive';
import type { MediaSlide } from './media-slides';

/** The picture of a slide, which fills its container. An icon is shown until it has loaded, or if it can't be. */
@Component({
  selector: 'app-media-picture',
  imports: [PictureDirective],
  template: `
    <img appPicture alt="" [src]="slide().url" />
    @if (slide().mark && slide().thumbnail) {
      <i class="mark {{ slide().mark }}" aria-hidden="true"></i>
    }
  `,
  styleUrl: './media-picture.component.scss',
  host: { class: 'owicon-photo', '[class.stock]': 'slide().mark && !slide().thumbnail' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaPictureComponent {
  readonly slide = input.required<MediaSlide>();
}
