import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { AgentTaskRow } from '#domain/dashboard/lead-figures';
import { NvOverdueRowComponent } from '../overdue-row/overdue-row.component';
import { ViewAllComponent } from '../view-all/view-all.component';

/** Lists a manager's agents with the number of their overdue tasks. */
@Component({
  selector: 'app-nv-overdue-tasks',
  imports: [NvOverdueRowComponent, TranslatePipe, ViewAllComponent],
  template: `
    @for (agent of data(); track agent.AgentId) {
      <app-nv-overdue-row [item]="agent" [lastRow]="$last" (rowClick)="itemClick.emit(agent)" />
    }
    @if ((totalCount() ?? 0) > 3) {
      <app-view-all (click)="viewAll.emit()">{{
        'lbl_ViewAllOverdueTask' | translate
      }}</app-view-all>
    }
  `,
  styleUrl: '../_list-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvOverdueTasksComponent {
  readonly data = input<readonly AgentTaskRow[] | null | undefined>([]);
  /** From four on, a narrow screen gets a link to all of them. */
  readonly totalCount = input<number>();
  readonly itemClick = output<AgentTaskRow>();
  readonly viewAll = output();
}
