import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { Id } from '#core/models/id';

/** Plans by their names, one to a row. */
@Component({
  selector: 'app-plan-rows',
  template: `
    @for (plan of plans(); track plan.Id) {
      <button type="button" (click)="choose(plan, $event)">
        <span class="nv-grow">{{ plan.Name }}</span>
        <i class="owicon-arrow-right nv-icon-small nv-hint" aria-hidden="true"></i>
      </button>
    }
  `,
  styles: `
    button {
      cursor: pointer;
    }
  `,
  host: { class: 'nv-card nv-rows' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlanRowsComponent<Plan extends { Id: Id; Name: string }> {
  readonly plans = input.required<readonly Plan[]>();
  readonly chosen = output<Plan>();

  /** The tap must not bubble, or a folding section around the rows would fold. */
  protected choose(plan: Plan, event: Event): void {
    event.stopPropagation();
    this.chosen.emit(plan);
  }
}
