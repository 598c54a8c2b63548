import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DueState } from '#core/constants/task-codes';
import type { LeadTask } from '#core/models/lead-task';

const dueIcons: Partial<Record<number, string>> = {
  [DueState.Overdue]: 'owicon-warning due-color',
  [DueState.Today]: 'owicon-circle today-color',
  [DueState.Tomorrow]: 'owicon-circle tomorrow-color',
};

/** The classes of the mark beside a task's due label; none from the day after tomorrow on. */
export function dueIconOf({ DueState: state }: LeadTask): string | undefined {
  return state == null ? undefined : dueIcons[state];
}

/** When a task is due: its label behind a mark, or else its date. */
@Component({
  selector: 'app-due-label',
  template: `
    @if (task().DueLabel && dueIcon(); as icon) {
      <i [class]="icon" aria-hidden="true"></i>
    }
    {{ task().DueLabel || task().TaskDate }}
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 6px;
    }

    :host(:has(.due-color)) {
      color: var(--nv-care);
    }

    // The dot fills less than half of its glyph.
    .owicon-circle {
      margin-inline: -0.28em;
      font-size: 1.25rem;
      line-height: 1;
    }

    .today-color {
      color: var(--nv-red);
    }

    .tomorrow-color {
      color: var(--nv-note-bright);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DueLabelComponent {
  readonly task = input.required<LeadTask>();

  protected readonly dueIcon = computed(() => dueIconOf(this.task()));
}
