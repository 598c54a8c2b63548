import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { indexList } from '#core/functions/lists';

/** Shows which of some slides is in view. */
@Component({
  selector: 'app-slide-dots',
  template: `
    @for (dot of dots(); track dot) {
      <i [class.on]="dot === index()"></i>
    }
  `,
  styleUrl: './slide-dots.component.scss',
  host: { 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlideDotsComponent {
  readonly count = input.required<number>();
  readonly index = input.required<number>();

  protected readonly dots = computed(() => indexList(this.count()));
}
