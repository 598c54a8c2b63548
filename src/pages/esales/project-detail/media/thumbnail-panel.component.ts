import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { Viewport } from '../../../../core/platform/viewport';
import { TranslatePipe } from '../../../../core/translation/translate.pipe';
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
  /** There is more on that side of the strip. */
  protected readonly leftArrowActive = signal(false);
  protected readonly rightArrowActive = signal(false);
  private readonly viewport = inject(Viewport);
  private readonly tabs = viewChild.required<ElementRef<HTMLElement>>('tabs');
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  constructor() {
    afterRenderEffect(() => {
      bringIntoView(this.strip().nativeElement, this.index());
      const group = this.groups().findIndex(({ Title }) => Title === this.activeGroup());
      bringIntoView(this.tabs().nativeElement, group);
    });
    afterRenderEffect(() => {
      this.viewport.width();
      this.slides();
      this.setPagerControls();
    });
  }

  protected onGroupClick(group: MediaGroup): void {
    const first = this.slides().findIndex((slide) => slide.group === group.Title);
    if (first >= 0) this.chosen.emit(first);
  }

  protected scrollLeft(): void {
    this.scrollBy(-1);
  }
  protected scrollRight(): void {
    this.scrollBy(1);
  }

  protected setPagerControls(): void {
    const { scrollLeft, scrollWidth, clientWidth } = this.strip().nativeElement;
    this.leftArrowActive.set(scrollLeft > 0);
    // Half pixels are lost in rounding.
    this.rightArrowActive.set(scrollWidth - scrollLeft - clientWidth > 1);
  }

  private scrollBy(pages: number): void {
    const strip = this.strip().nativeElement;
    strip.scrollBy({ left: pages * strip.clientWidth });
  }
}

/** Moves a row as little as it takes to see an entry whole. The page around it stays where it is. */
function bringIntoView(row: HTMLElement, index: number): void {
  const entry = row.children[index] as HTMLElement | undefined;
  if (!entry) return;
  const atEnd = entry.offsetLeft + entry.offsetWidth - row.clientWidth;
  row.scrollTo({ left: Math.min(Math.max(row.scrollLeft, atEnd), entry.offsetLeft) });
}
