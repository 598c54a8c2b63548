import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { sidewaysRow } from '#shared/util/sideways-row';
import { MediaPictureComponent } from './media-picture.component';
import type { MediaGroup, MediaSlide } from './media-slides';

/** Thumbnails of all slides under the tabs of their groups; both lead to a slide. */
@Component({
  selector: 'app-thumbnail-panel',
  imports: [MediaPictureComponent, TranslatePipe],
  templateUrl: './thumbnail-panel.component.html',
  styleUrl: './thumbnail-panel.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ThumbnailPanelComponent {
  readonly slides = input.required<readonly MediaSlide[]>();
  readonly groups = input.required<readonly MediaGroup[]>();
  /** The slide in view. */
  readonly index = input.required<number>();
  /** The slide that the user wants to see. */
  readonly chosen = output<number>();

  protected readonly activeGroup = computed(() => this.slides()[this.index()]?.group);
  private readonly tabs = viewChild.required<ElementRef<HTMLElement>>('tabs');
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  protected readonly thumbnails = sidewaysRow(this.strip, () => {
    this.slides(); // other slides give the row another length
    return this.index();
  });

  constructor() {
    sidewaysRow(this.tabs, () =>
      this.groups().findIndex(({ Title }) => Title === this.activeGroup()),
    );
  }

  protected onGroupClick(group: MediaGroup): void {
    const first = this.slides().findIndex((slide) => slide.group === group.Title);
    if (first >= 0) this.chosen.emit(first);
  }
}
