import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { HistoryStep } from './history-steps';

/** A booking's history as a line of steps: downwards on a phone, side by side on a wide screen. */
@Component({
  selector: 'app-nv-timeline',
  template: `
    <ol>
      @for (step of data(); track $index) {
        <li [class]="step.Status" [attr.aria-current]="step.Status === 'active' ? 'step' : null">
          <p class="title">{{ step.Title }}</p>
          @if (step.SubTitle) {
            <p class="subtitle nv-caps">
              <i
                [class]="step.Point === 1 ? 'owicon-ok-circled' : 'owicon-clock'"
                aria-hidden="true"
              ></i>
              {{ step.SubTitle }}
            </p>
          }
          @if (step.Footer) {
            <p class="nv-cut" [title]="step.Footer">{{ step.Footer }}</p>
          }
        </li>
      }
    </ol>
  `,
  styleUrl: './timeline.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTimelineComponent {
  readonly data = input.required<readonly HistoryStep[]>();
}
