import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import type { BallotInterest } from '#domain/ballots/ballot';

/** The units that the buyers of a stored ballot are interested in, the first choice first. */
@Component({
  selector: 'app-interests-view',
  template: `
    <dl class="nv-lines">
      @for (interest of interests(); track $index) {
        <div>
          <dt>{{ texts.priority($index + 1) }}</dt>
          <dd>{{ interest.UnitName }}</dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './sections.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InterestsViewComponent {
  protected readonly texts = inject(OrganisationTexts);

  readonly interests = input.required<readonly BallotInterest[]>();
}
