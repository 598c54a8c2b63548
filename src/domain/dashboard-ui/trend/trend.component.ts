import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { roundTo } from '#core/functions/amounts';
import { trendIcon } from '#domain/dashboard/figures/summaries';
import { AbsoluteValuePipe } from '#shared/pipes/absolute-value.pipe';

/** A change against the period before: an arrow and its size in percent. `--level` colours no change. */
@Component({
  selector: 'app-trend',
  imports: [AbsoluteValuePipe],
  template: `
    <i class="nv-icon-small {{ icon() }}" role="img" [attr.aria-label]="direction()"></i>
    {{ change() | absoluteValue }}%
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: var(--nv-1);
      color: var(--level, var(--nv-note));
      font-weight: 600;
    }

    :host(.rise) {
      color: var(--nv-good);
    }

    :host(.fall) {
      color: var(--nv-care);
    }
  `,
  host: { '[class.rise]': 'change() > 0', '[class.fall]': 'change() < 0' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TrendComponent {
  /** In percent, signed; absent counts as 0. */
  readonly change = input(0, {
    transform: (value: number | null | undefined) => roundTo(Number(value ?? 0)),
  });

  protected readonly icon = computed(() => trendIcon(this.change()));
  protected readonly direction = computed(() => {
    if (this.change() < 0) return 'Down';
    return this.change() > 0 ? 'Up' : 'Unchanged';
  });
}
