import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { UnitTooltipModel } from './unit-tooltip-model';

/** The card that a plan shows at a tapped unit. Its host places it. */
@Component({
  selector: 'app-nv-unit-tooltip',
  imports: [TranslatePipe],
  templateUrl: './unit-tooltip.component.html',
  styleUrl: './unit-tooltip.component.scss',
  host: {
    role: 'dialog',
    '[attr.aria-label]': 'unitInfo().Name',
    '[class.arrow-top]': 'unitInfo().arrowTop',
    '(keydown.escape)': 'closed.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvUnitTooltipComponent {
  readonly unitInfo = input.required<UnitTooltipModel>();
  readonly closed = output();
  readonly viewDetail = output();
}
