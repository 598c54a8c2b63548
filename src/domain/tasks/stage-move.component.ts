import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { LeadTask } from '#core/models/lead-task';
import { GlobalService } from '#core/state/global.service';
import { StageLabelComponent } from '#domain/leads/stage-label.component';

/** The stage that a pipeline update left and the one that it entered, in the font of what surrounds it. */
@Component({
  selector: 'app-stage-move',
  imports: [StageLabelComponent],
  template: `
    <span class="nv-caps">{{ from() }}</span>&ngsp;
    <app-stage-label [stageId]="task().NextStage" />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 var(--nv-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StageMoveComponent {
  private readonly globals = inject(GlobalService);

  readonly task = input.required<Pick<LeadTask, 'PrevStage' | 'NextStage'>>();

  protected readonly from = computed(
    () => this.globals.getStage(this.task().PrevStage ?? undefined)?.Name,
  );
}
