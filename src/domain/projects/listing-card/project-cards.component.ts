import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { ProjectRecord } from '../records/project-record';
import { NvProjectListingCardComponent } from './project-listing-card.component';

/** Projects as cards: one below the other on a phone, three in a row on a wide screen. */
@Component({
  selector: 'app-project-cards',
  imports: [NvProjectListingCardComponent],
  template: `
    @for (project of projects(); track project.Id) {
      <app-nv-project-listing-card
        class="nv-list-item"
        [data]="project"
        [mkFeatured]="project.IsMarketFeatured"
        [full]="full()"
        [dark]="dark()"
        (componentClicked)="projectSelected.emit(project)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--nv-4);
    }

    app-nv-project-listing-card {
      contain-intrinsic-block-size: auto 400px;
    }

    @media (min-width: 959px) {
      :host(:not(.full)) {
        grid-template-columns: repeat(3, minmax(0, 1fr));
        gap: 20px;
      }
    }
  `,
  host: { '[class.full]': 'full()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectCardsComponent {
  readonly projects = input.required<readonly ProjectRecord[]>();
  /** Each card is as wide as the page. */
  readonly full = input(false);
  readonly dark = input(false);
  readonly projectSelected = output<ProjectRecord>();
}
