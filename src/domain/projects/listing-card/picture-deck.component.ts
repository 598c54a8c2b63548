import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { PictureDirective } from '../slides/picture.directive';
import { SlideDotsComponent } from '../slides/slide-dots.component';
import { SlidesComponent } from '../slides/slides.component';

/** A card's pictures on a phone, to swipe through. The last one says that the project's page has more. */
@Component({
  selector: 'app-picture-deck',
  imports: [PictureDirective, SlideDotsComponent, SlidesComponent, TranslatePipe],
  template: `
    <app-slides #slides tabindex="0" role="group" [attr.aria-label]="'lbl_MoreImages' | translate">
      @for (address of pictures(); track $index) {
        <div class="picture owicon-photo">
          <!-- One ahead, so that the finger finds it there. -->
          @if ($index <= slides.index() + 1) {
            <img appPicture [src]="address" alt="" />
          }
          @if ($last && $index) {
            <span class="more">
              {{ 'lbl_MoreInfo' | translate }}
              <i class="owicon-arrow-right" aria-hidden="true"></i>
            </span>
          }
        </div>
      }
    </app-slides>
    @if (pictures().length > 1) {
      <app-slide-dots class="on-picture" [count]="pictures().length" [index]="slides.index()" />
    }
  `,
  styleUrl: './pictures.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureDeckComponent {
  readonly pictures = input.required<readonly string[]>();
}
