import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** How much of a tower or project is still available, as a figure and a bar. */
@Component({
  selector: 'app-nv-stack-progress-bar',
  imports: [TranslatePipe],
  template: `
    {{ percent() }}% {{ 'lbl_Available' | translate }}
    <span class="track"><span class="fill" [style.width.px]="percent()"></span></span>
  `,
  styles: `
    :host {
      display: inline-grid;
      flex: none;
      gap: var(--nv-1);
      color: var(--nv-good);
      font: var(--nv-tiny);
      font-weight: 600;
      white-space: nowrap;
    }

    :host(.few) {
      color: var(--nv-care);
    }

    .track,
    .fill {
      display: block;
      height: 6px;
      border-radius: var(--nv-r-pill);
    }

    .track {
      width: 100px;
      background: var(--nv-line);
    }

    .fill {
      background: currentColor;
    }
  `,
  host: {
    '[class.few]': 'percent() < warningThreshold',
    '[class.grey-scale]': 'percent() === 0',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvStackProgressBarComponent {
  /** A whole number from 0 to 100. */
  readonly percent = input.required<number>();

  protected readonly warningThreshold = 10;
}
