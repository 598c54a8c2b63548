import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { PageNavigator } from '#core/navigation/page-navigator';
import type { BallotListItem } from '../ballot';
import { ballotFormLink } from '../ballot-links';
import { NvBallotComponent } from './ballot.component';

/** The cards of a list of ballots. A tap on one opens its ballot. */
@Component({
  selector: 'app-ballot-cards',
  imports: [NvBallotComponent],
  template: `
    @for (ballot of ballots(); track ballot.Id) {
      <button type="button" class="nv-card nv-list-item" (click)="open(ballot)">
        <app-nv-ballot [data]="ballot" />
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 19rem), 1fr));
      gap: var(--nv-3);
    }

    button {
      display: grid;
      align-content: start;
      contain-intrinsic-block-size: auto 220px;
      padding: var(--nv-4);
      font: var(--nv-body);
      text-align: start;
      cursor: pointer;

      &:active {
        background: var(--nv-sunk);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotCardsComponent {
  private readonly navigator = inject(PageNavigator);

  readonly ballots = input.required<readonly BallotListItem[]>();

  protected open({ Id, BallotNo }: BallotListItem): void {
    void this.navigator.open(ballotFormLink, { ballotId: Id, ballotNo: BallotNo });
  }
}
