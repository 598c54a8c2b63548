import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { PIPELINE_UPDATE, TaskType } from '#core/constants/task-codes';
import type { LeadTask } from '#core/models/lead-task';
import { StageMoveComponent } from '#domain/tasks/stage-move.component';

/** One event of the life cycle: what happened, when, and who did it. */
@Component({
  selector: 'app-timeline-event',
  imports: [StageMoveComponent],
  template: `
    @let entry = event();
    <h3>{{ entry.Title }}</h3>
    @if (entry.Type === PIPELINE_UPDATE) {
      <app-stage-move [task]="entry" />
    } @else if (entry.Type === TaskType.Phone && entry.Duration) {
      <p class="nv-small">{{ entry.Duration }}</p>
    }
    <p class="nv-tiny nv-hint">
      {{ entry.CreateDateTimeText }} <span aria-hidden="true">·</span>
      {{ entry.CreatedBy || 'System' }}
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: 2px;
      padding: var(--nv-3) var(--nv-4);
    }

    h3 {
      font: 600 1rem/1.5 var(--nv-font);
    }

    .nv-tiny {
      font-weight: 400;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimelineEventComponent {
  readonly event = input.required<LeadTask>();

  protected readonly PIPELINE_UPDATE = PIPELINE_UPDATE;
  protected readonly TaskType = TaskType;
}
