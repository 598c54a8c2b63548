import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { BallotUnit } from './ballot';
import { getBallotUnitStatusIcon } from './ballot-unit-status';

/** The outcome for a unit on a ballot, as an icon and a text. */
@Component({
  selector: 'app-ballot-status',
  template: `
    @if (look(); as look) {
      <i [class]="look.icon" [style.color]="look.color" aria-hidden="true"></i>
    }
    {{ unit().StatusText }}
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: var(--nv-1);
      font: var(--nv-small);
    }

    i {
      display: inline-flex;
      font-size: 1.25em;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotStatusComponent {
  readonly unit = input.required<Pick<BallotUnit, 'Status' | 'StatusText'>>();

  protected readonly look = computed(() => getBallotUnitStatusIcon(this.unit().Status));
}
