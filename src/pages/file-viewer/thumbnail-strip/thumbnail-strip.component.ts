import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import type { FileGroup, ViewerFile } from '#core/models/viewer-file';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { captionOf } from '#domain/projects/sharing/share-text';
import { MediaPreviewComponent } from '#domain/projects/slides/media-preview.component';
import { sidewaysRow } from '#shared/util/sideways-row';
import { type GroupLabel, groupLabels, groupOf } from '../viewer-groups';

/** Thumbnails of the viewer's files, under the names of their groups. */
@Component({
  selector: 'app-thumbnail-strip',
  imports: [MediaPreviewComponent, TranslatePipe],
  templateUrl: './thumbnail-strip.component.html',
  styleUrl: './thumbnail-strip.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ThumbnailStripComponent {
  readonly files = input.required<readonly ViewerFile[]>();
  readonly groups = input.required<readonly FileGroup[]>();
  /** The file on show. */
  readonly index = input.required<number>();
  readonly chosen = output<number>();

  private readonly tabs = viewChild.required<ElementRef<HTMLElement>>('tabs');
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  protected readonly captionOf = captionOf;
  protected readonly labels = computed(() => groupLabels(this.groups(), this.files()));
  protected readonly activeGroup = computed(() => groupOf(this.files()[this.index()]));
  protected readonly thumbnails = sidewaysRow(this.strip, this.index);

  constructor() {
    sidewaysRow(this.tabs, () =>
      this.labels().findIndex(({ title }) => title === this.activeGroup()),
    );
  }

  protected onGroupClick({ first }: GroupLabel): void {
    if (first >= 0) this.chosen.emit(first);
  }
}
