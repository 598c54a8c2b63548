import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { Ballot } from '#domain/ballots/ballot';
import { BallotStatusComponent } from '#domain/ballots/ballot-status.component';
import { UnitActions } from '../unit-actions';

/** The units that a stored ballot asks for. After the launch, one whose queue it heads can be booked or given up. */
@Component({
  selector: 'app-priorities-view',
  imports: [BallotStatusComponent, TranslatePipe],
  templateUrl: './priorities-view.component.html',
  styleUrl: './sections.scss',
  styles: `
    .part {
      clear: both;
    }

    .option {
      justify-content: space-between;
      padding-top: var(--nv-1);
      font-weight: 600;
    }

    dd {
      flex-wrap: wrap;
      justify-content: end;
    }

    .actions {
      flex-wrap: wrap;
      gap: var(--nv-3);
      padding-block: var(--nv-1) var(--nv-2);

      > * {
        flex: 1 1 auto;
        max-width: 240px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrioritiesViewComponent {
  protected readonly actions = inject(UnitActions);
  protected readonly texts = inject(OrganisationTexts);

  readonly ballot = input.required<Ballot>();
  readonly isLaunched = input.required<boolean>();
}
