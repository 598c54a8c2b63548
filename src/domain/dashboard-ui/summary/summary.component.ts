import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  output,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { SummarySection } from '#domain/dashboard/sales-figures';
import { leadFormLink } from '#domain/leads/lead-links';
import { pageNavigator } from '#shared/page/page-navigator';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { TrendComponent } from '../trend/trend.component';
import { ViewAllComponent } from '../view-all/view-all.component';

/** In the first row, this section has no breakdown by source. */
const SECTION_WITHOUT_SOURCES = 2;

/** Up to four key figures of a period, two by two, each with its trend. */
@Component({
  selector: 'app-nv-summary',
  imports: [NvZeroStateComponent, TranslatePipe, TrendComponent, ViewAllComponent],
  templateUrl: './summary.component.html',
  styleUrl: './summary.component.scss',
  host: {
    '[class.desktop]': 'desktop()',
    '[class.one-row]': 'desktopColSize() === 3',
    '[style.--first-row-span]': 'desktopColSize()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvSummaryComponent {
  private readonly navigator = pageNavigator();

  readonly data = input<readonly SummarySection[] | null | undefined>([]);
  /** Shown under the figures. */
  readonly zeroStateData = input<ZeroStateData | null>();
  readonly showTrend = input(true);
  /** The figures link to their sources. */
  readonly isManager = input(false);
  readonly showViewAll = input(false, { transform: booleanAttribute });
  readonly viewAllText = input<string>();
  /** Emits taps on the zero state's button; otherwise the button opens the form for a new lead. */
  readonly customAction = input(false, { transform: booleanAttribute });
  /** On wide screens the card has a title and larger figures. */
  readonly desktop = input(false, { transform: booleanAttribute });
  /** How many of twelve columns each cell of the first row takes on wide screens. */
  readonly desktopColSize = input(6);
  readonly viewSourceClicked = output<SummarySection>();
  readonly viewAllClicked = output();
  readonly zeroStateClick = output();

  protected readonly cells = computed(() =>
    (this.data() ?? []).slice(0, 4).map((section, index) => ({
      section,
      isZero: Number(section.Value) === 0,
      remark: index < 2 ? section.DescRemaining : undefined,
      hasLink: this.isManager() && (index >= 2 || section.Section !== SECTION_WITHOUT_SOURCES),
    })),
  );

  protected onZeroStateAction(): void {
    if (this.customAction()) this.zeroStateClick.emit();
    else void this.navigator.open(leadFormLink);
  }
}
