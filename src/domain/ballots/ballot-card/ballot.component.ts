import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { BallotListItem } from '../ballot';
import { BallotStatusComponent } from '../ballot-status.component';

/** What a ballot's card shows. It consists of spans, since it is inside a button. */
@Component({
  selector: 'app-nv-ballot',
  imports: [BallotStatusComponent, TranslatePipe],
  templateUrl: './ballot.component.html',
  styleUrl: './ballot.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBallotComponent {
  readonly data = input.required<BallotListItem>();
}
