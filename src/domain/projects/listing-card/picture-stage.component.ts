import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { PictureDirective } from '../slides/picture.directive';
import { SlideDotsComponent } from '../slides/slide-dots.component';
import type { CardPictures } from './card-pictures';

/** One of a card's pictures. A mouse over it brings arrows to the others. */
@Component({
  selector: 'app-picture-stage',
  imports: [PictureDirective, SlideDotsComponent, TranslatePipe],
  template: `
    <div class="picture owicon-photo">
      <img appPicture [src]="pictures().activeSlide()" alt="" />
      @if (pictures().atEnd()) {
        <span class="more">
          {{ 'lbl_MoreInfo' | translate }}
          <i class="owicon-arrow-right" aria-hidden="true"></i>
        </span>
      }
    </div>
    @if (pictures().count() > 1) {
      @if (arrows()) {
        <!-- For the mouse alone: the card's button leads to all pictures. -->
        <div class="arrows" data-region="" aria-hidden="true">
          <button
            type="button"
            tabindex="-1"
            class="owicon-arrow-left"
            [style.opacity]="pictures().showLeftControl()"
            (click)="pictures().goLeft()"
          ></button>
          <button
            type="button"
            tabindex="-1"
            class="owicon-arrow-right"
            [style.opacity]="pictures().showRightControl()"
            (click)="pictures().goRight()"
          ></button>
        </div>
      }
      @if (dots()) {
        <app-slide-dots
          class="on-picture"
          [count]="pictures().count()"
          [index]="pictures().activeSlideIndex()"
        />
      }
    }
  `,
  styleUrl: './pictures.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureStageComponent {
  readonly pictures = input.required<CardPictures>();
  readonly arrows = input(false);
  readonly dots = input(false);
}
