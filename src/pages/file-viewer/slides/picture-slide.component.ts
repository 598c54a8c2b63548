import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import type { ViewerFile } from '#core/models/viewer-file';
import { Viewport } from '#core/platform/viewport';
import { captionOf } from '#domain/projects/sharing/share-text';
import { PictureZoom } from './picture-zoom';

/** Milliseconds within which a second tap makes a double tap. */
const DOUBLE_TAP = 280;

/** A picture, or the thumbnail of a tour, that can be pinched while it is the one in view. */
@Component({
  selector: 'app-picture-slide',
  template: `
    <button type="button" [attr.aria-label]="caption() || null" (click)="tap($event)">
      <i [class]="isTour() ? 'mark owicon-virtualtour' : 'owicon-photo'" aria-hidden="true"></i>
      @if (address(); as address) {
        <img
          #picture
          class="nv-picture"
          draggable="false"
          decoding="async"
          [alt]="caption()"
          [src]="address"
          (load)="picture.classList.add('nv-loaded')"
        />
      }
    </button>
  `,
  styleUrl: './picture-slide.component.scss',
  host: { '[inert]': '!isShown()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureSlideComponent {
  readonly file = input.required<ViewerFile>();
  readonly isShown = input.required<boolean>();
  /** A tap that was neither a drag nor half of a double tap. */
  readonly tapped = output();

  private readonly isPageEnlarged = inject(Viewport).isEnlarged;
  private readonly picture = viewChild<ElementRef<HTMLImageElement>>('picture');
  private zoom?: PictureZoom;
  private firstTap?: ReturnType<typeof setTimeout>;

  protected readonly caption = computed(() => captionOf(this.file()));
  protected readonly isTour = computed(() => this.file().type === MediaKind.VIRTUAL_TOUR);
  protected readonly address = computed(() =>
    this.isTour() ? this.file().Thumbnail : this.file().Url,
  );

  constructor() {
    afterRenderEffect((onCleanup) => {
      const picture = this.picture()?.nativeElement;
      const mayZoom = picture && this.isShown() && !this.isPageEnlarged();
      this.zoom = mayZoom ? new PictureZoom(picture) : undefined;
      onCleanup(() => this.zoom?.end());
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.firstTap));
  }

  protected tap(event: MouseEvent): void {
    if (this.zoom?.wasDragged(event)) return;
    // A browser opens a tour's window only while it handles the tap; a key has no double tap.
    if (this.isTour() || !event.detail) return this.tapped.emit();
    if (this.firstTap) {
      clearTimeout(this.firstTap);
      this.firstTap = undefined;
      this.zoom?.toggle(event);
      return;
    }
    this.firstTap = setTimeout(() => {
      this.firstTap = undefined;
      this.tapped.emit();
    }, DOUBLE_TAP);
  }
}
