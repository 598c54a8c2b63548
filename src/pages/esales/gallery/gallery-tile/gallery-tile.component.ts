import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { ViewerFile } from '#core/models/viewer-file';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { captionOf } from '#domain/projects/sharing/share-text';
import { MediaPreviewComponent } from '#domain/projects/slides/media-preview.component';
import { onLongPress } from '#shared/util/long-press';

/** A picture, video or tour of the gallery. */
@Component({
  selector: 'app-gallery-tile',
  imports: [MediaPreviewComponent, TranslatePipe],
  template: `
    <button
      type="button"
      class="tile"
      [attr.aria-pressed]="selectMultiple() ? checked() : null"
      (click)="tapped.emit()"
    >
      <app-media-preview [file]="item()" />
      <span class="caption">
        <span class="nv-cut">{{ caption() }}</span>
        @if (item().type === 'img' && !isDesktop()) {
          <i class="nv-icon-small owicon-fullscreen" aria-hidden="true"></i>
        }
      </span>
      @if (checked()) {
        <span class="veil"><i class="owicon-ok" aria-hidden="true"></i></span>
      }
    </button>
    @if (isDesktop() && !checked()) {
      <button
        type="button"
        class="marker nv-tap select-empty-radio"
        [attr.aria-label]="('Select' | translate) + ' ' + caption()"
        (click)="marked.emit()"
      ></button>
    }
  `,
  styleUrl: './gallery-tile.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GalleryTileComponent {
  readonly item = input.required<ViewerFile>();
  /** The gallery is in select mode. */
  readonly selectMultiple = input(false);
  readonly checked = input(false);
  readonly tapped = output();
  /** The tile was long-pressed on a phone, or its marker clicked on a wide screen. */
  readonly marked = output();

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly caption = computed(() => captionOf(this.item()));

  constructor() {
    onLongPress(
      () => !this.isDesktop() && !this.selectMultiple(),
      () => this.marked.emit(),
    );
  }
}
