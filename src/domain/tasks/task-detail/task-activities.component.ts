import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TaskType } from '#core/constants/task-codes';
import type { LeadTask } from '#core/models/lead-task';
import { GlobalService } from '#core/state/global.service';
import { actionTitle } from '#domain/leads/actions/contact-lead';
import { NvAudioComponent } from '#shared/ui/audio/audio.component';
import { audioOfEntry } from '../call-log';
import { hasType } from '../task-kinds';

/** What was logged against a task: for a call its recordings, else a row for each activity. */
@Component({
  selector: 'app-task-activities',
  imports: [NvAudioComponent],
  template: `
    <ul [class.calls]="asCalls()">
      @for (row of rows(); track row.activity.Id) {
        <li>
          @if (asCalls()) {
            <app-nv-audio [data]="row.audio" />
          } @else {
            @if (row.isEmail) {
              <button type="button" (click)="emailOpened.emit(row.activity)">
                <strong>{{ row.title }}</strong>
                <i class="owicon-arrow-right nv-icon-small" aria-hidden="true"></i>
              </button>
            } @else {
              <strong>{{ row.title }}</strong>
              <p class="text nv-small">{{ row.text }}</p>
            }
            <p class="nv-tiny nv-hint">{{ row.byline }}</p>
          }
        </li>
      }
    </ul>
  `,
  styles: `
    li {
      padding-block: var(--nv-3);

      & + & {
        border-top: 1px solid var(--nv-line);
      }
    }

    .calls li {
      padding-block: var(--nv-2) 0;
      border: 0;
    }

    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      min-height: var(--nv-tap);
      margin-block: -10px;
      font: inherit;
      text-align: start;
      cursor: pointer;
    }

    strong {
      font-weight: 600;
    }

    .text {
      white-space: pre-line;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskActivitiesComponent {
  private readonly globals = inject(GlobalService);

  readonly activities = input.required<readonly LeadTask[]>();
  /** The task is a call. */
  readonly asCalls = input(false);
  readonly emailOpened = output<LeadTask>();

  protected readonly rows = computed(() =>
    this.activities().map((activity) => {
      const title = activity.Title || actionTitle(this.globals, activity.Type);
      return {
        activity,
        title,
        isEmail: hasType(activity, TaskType.Email),
        text: hasType(activity, TaskType.Phone) ? activity.Duration : activity.Details,
        byline: [activity.CreatedBy, activity.CreateDateTimeText].filter(Boolean).join(' · '),
        audio: audioOfEntry(activity, title),
      };
    }),
  );
}
