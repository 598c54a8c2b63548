import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { initialsColourOn, randomColour } from '#core/functions/colours';
import type { AgentTaskRow } from '#domain/dashboard/lead-figures';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';

/** An agent with the number of their overdue tasks. */
@Component({
  selector: 'app-nv-overdue-row',
  imports: [RippleEffectDirective],
  template: `
    @let agent = item();
    <button type="button" rippleEffect (click)="rowClick.emit()">
      <span
        class="nv-face"
        aria-hidden="true"
        [class.online]="agent.IsOnline"
        [style.background]="color()"
        [style.color]="initialsColour()"
      >
        {{ agent.ShortName }}
      </span>
      <span class="who nv-grow">
        <span class="nv-cut">{{ agent.AgentName }}</span>
        &ngsp;<span class="nv-tiny nv-hint">{{ agent.OfflineSince }}</span>
      </span>
      &ngsp;<b>{{ agent.TotalTasks }}</b>
      <i class="owicon-arrow-right nv-icon-small nv-quiet" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './overdue-row.component.scss',
  host: { '[class.last]': 'lastRow()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvOverdueRowComponent {
  readonly item = input.required<AgentTaskRow>();
  /** The last row has no divider under it. */
  readonly lastRow = input(false);
  readonly rowClick = output();

  private readonly drawnColour = randomColour();
  protected readonly color = computed(() =>
    this.item().profilePic ? '#ff661f' : this.drawnColour,
  );
  protected readonly initialsColour = computed(() => initialsColourOn(this.color()));
}
