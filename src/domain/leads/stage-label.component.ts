import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';

const markColours: Partial<Record<string, string>> = {
  'owicon-chevron-red': 'var(--nv-red)',
  'owicon-chevron-purple': 'var(--nv-note-bright)',
};

/** A stage's name in capitals after its mark, in the surrounding font. Empty for an unknown stage. */
@Component({
  selector: 'app-stage-label',
  template: `
    @if (markColour(); as colour) {
      <i [style.background]="colour"></i>
    }
    <span class="nv-caps nv-cut">{{ stage()?.Name }}</span>
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 6px;
      min-width: 0;
    }

    i {
      flex: none;
      width: 14px;
      height: 12px;
      clip-path: polygon(0 0, 64% 0, 100% 50%, 64% 100%, 0 100%, 29% 50%);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StageLabelComponent {
  readonly stageId = input.required<Id | null | undefined>();

  private readonly globals = inject(GlobalService);

  protected readonly stage = computed(() => this.globals.getStage(this.stageId() ?? undefined));
  protected readonly markColour = computed(() => markColours[this.stage()?.IconClass ?? '']);
}
