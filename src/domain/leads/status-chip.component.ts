import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { TruncatePipe } from '#shared/pipes/truncate.pipe';

/** Two hexadecimal digits of opacity, which turn a status's colour into its background. */
const GROUND_OPACITY = '30';

/** A lead's status in its colour. Takes up no space for an unknown status. */
@Component({
  selector: 'app-status-chip',
  imports: [TruncatePipe],
  template: `
    @if (status(); as status) {
      <span class="nv-tag" [style.color]="status.Color" [style.background]="ground()">
        @if (status.IconClass) {
          <i [class]="status.IconClass" aria-hidden="true"></i>
        }
        {{ status.Name | truncate: limit() }}
      </span>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    i {
      font-size: 0.875rem;
      line-height: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusChipComponent {
  readonly statusId = input.required<Id | null | undefined>();
  /** Most characters of the name. */
  readonly limit = input(Infinity);

  private readonly globals = inject(GlobalService);

  protected readonly status = computed(
    () => this.globals.getLeadStatus(this.statusId() ?? undefined) || undefined,
  );
  protected readonly ground = computed(() => {
    const colour = this.status()?.Color;
    return colour && colour + GROUND_OPACITY;
  });
}
