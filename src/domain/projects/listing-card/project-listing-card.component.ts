import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { LinkPipe } from '#shared/pipes/link.pipe';
import type { ProjectRecord } from '../records/project-record';
import { PictureDirective } from '../slides/picture.directive';
import { CardPictures } from './card-pictures';
import { PictureDeckComponent } from './picture-deck.component';
import { PictureStageComponent } from './picture-stage.component';

/** How many pictures can be chosen below the text of a wide card. */
const MOST_THUMBNAILS = 4;

/** A project in a list: its pictures, what it costs and where it is. A tap anywhere means the project. */
@Component({
  selector: 'app-nv-project-listing-card',
  imports: [LinkPipe, PictureDeckComponent, PictureDirective, PictureStageComponent, TranslatePipe],
  templateUrl: './project-listing-card.component.html',
  styleUrl: './project-listing-card.component.scss',
  host: {
    '[class.full]': 'full()',
    '[class.dark]': 'dark()',
    '(click)': 'reportTap($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvProjectListingCardComponent {
  readonly data = input<ProjectRecord>();
  /** A featured project of the marketplace: its promotion is above the card. */
  readonly mkFeatured = input(false, { transform: booleanAttribute });
  /** The pictures can be leafed through on the card itself. */
  readonly showPager = input(true);
  readonly dark = input(false);
  /** As wide as the page: on wide screens the text is beside the picture. */
  readonly full = input(false);
  /** Marks the project as featured, whatever its settings say. */
  readonly featureProject = input(false);
  /** How many pictures a phone shows. */
  readonly noOfImages = input(5);
  /** Which part was tapped: "carousel", "info" or "feature". */
  readonly componentClicked = output<string>();

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly addresses = computed(() => this.data()?.HomeScreenImagesListObj ?? []);
  protected readonly pictures = new CardPictures(this.addresses);
  protected readonly thumbnails = computed(() =>
    this.full() && this.isDesktop() ? this.addresses().slice(0, MOST_THUMBNAILS) : [],
  );
  protected readonly isTagged = computed(() => {
    const isFeatured = this.mkFeatured() || this.featureProject() || this.isFeaturedBySettings();
    return isFeatured && (this.full() ? this.isDesktop() : this.addresses().length > 0);
  });

  protected reportTap(event: Event): void {
    // A link in the promotion leads elsewhere.
    const part = (event.target as Element).closest<HTMLElement>('a[href], [data-region]');
    if (part?.dataset['region']) this.componentClicked.emit(part.dataset['region']);
  }

  private isFeaturedBySettings(): boolean {
    return !!this.data()?.SettingJsonObj?.[0]?.HomescreenIsFeatured;
  }
}
