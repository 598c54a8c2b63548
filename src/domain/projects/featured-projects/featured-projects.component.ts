import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, startWith, switchMap, timer } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { Viewport } from '#core/platform/viewport';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvProjectListingCardComponent } from '../listing-card/project-listing-card.component';
import type { ProjectRecord } from '../records/project-record';
import { SlideDotsComponent } from '../slides/slide-dots.component';
import { SlidesComponent } from '../slides/slides.component';

/** How long the side bar's animation lasts, during which the slides change their width. */
const SIDE_BAR_TIME = 300;

/** A few projects to leaf through, above a project list. */
@Component({
  selector: 'app-featured-projects',
  imports: [NvProjectListingCardComponent, SlideDotsComponent, SlidesComponent, TranslatePipe],
  templateUrl: './featured-projects.component.html',
  styleUrl: './featured-projects.component.scss',
  host: { '[class.several]': 'featureProjects().length > 1' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FeaturedProjectsComponent {
  readonly featureProjects = input<readonly ProjectRecord[]>([]);
  /** They are projects of the marketplace. */
  readonly mkFeatured = input(false);
  readonly projectSelected = output<ProjectRecord>();

  protected readonly isProspect = inject(Rights).isProspect;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly slides = viewChild(SlidesComponent);
  protected readonly slideIndex = computed(() => this.slides()?.index() ?? 0);
  /** The arrows are hidden while the slides move. */
  protected readonly showControls = toSignal(
    inject(CommunicationService)
      .onSidebarExpanded()
      .pipe(
        switchMap(() =>
          timer(SIDE_BAR_TIME).pipe(
            map(() => true),
            startWith(false),
          ),
        ),
      ),
    { initialValue: true },
  );

  protected show(index: number): void {
    this.slides()?.show(index);
  }
}
