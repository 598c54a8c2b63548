import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import type { ViewerFile } from '#core/models/viewer-file';
import { PictureDirective } from './picture.directive';

const icons: Record<MediaKind, string> = {
  [MediaKind.IMAGE]: 'owicon-photo',
  [MediaKind.VIDEO]: 'owicon-video-o',
  [MediaKind.VIRTUAL_TOUR]: 'owicon-virtualtour',
  [MediaKind.PDF]: 'owicon-document-pdf',
};

/**
 * A thumbnail of a medium that fills its container: a picture over its placeholder, else the kind's icon over a
 * thumbnail.
 */
@Component({
  selector: 'app-media-preview',
  imports: [PictureDirective],
  template: `
    <i [class]="icon()" [class.mark]="!isPicture()" aria-hidden="true"></i>
    @if (address(); as address) {
      <img appPicture alt="" [src]="address" />
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      isolation: isolate;
      background: var(--preview-ground, var(--nv-dark));
      color: var(--nv-mute);
      font-size: var(--preview-icon, 2.25rem);
    }

    img {
      object-fit: var(--preview-fit, cover);
      position: absolute;
      inset: 0;
    }

    .mark {
      z-index: 1;
      display: grid;
      place-items: center;
      width: 1.7em;
      height: 1.7em;
      border-radius: 50%;
      background: rgb(0 0 0 / 45%);
      color: #fff;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaPreviewComponent {
  readonly file = input.required<ViewerFile>();

  protected readonly isPicture = computed(() => this.file().type === MediaKind.IMAGE);
  protected readonly icon = computed(() => icons[this.file().type ?? MediaKind.IMAGE]);
  protected readonly address = computed(() =>
    this.isPicture() ? this.file().Url : this.file().Thumbnail,
  );
}
