import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { leadFormLink } from '#domain/leads/lead-links';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { addLeadPrompt } from '../add-lead-prompt';
import { FigureRowComponent } from '../figure-row/figure-row.component';
import { type FunnelData, funnelShape, hasPositiveValue } from './funnel-shape';

/** The rows under the funnel. */
export type FunnelRow = 'AvgTimeSpent' | 'CurrentLeads' | 'LostLeads';

/** Shows how a project's leads move from stage to stage, and their outcome. */
@Component({
  selector: 'app-nv-funnel',
  imports: [FigureRowComponent, NvZeroStateComponent, TranslatePipe],
  templateUrl: './funnel.component.html',
  styleUrl: './funnel.component.scss',
  host: { '[class.flat]': 'dashboard() || loading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvFunnelComponent {
  private readonly globals = inject(GlobalService);
  private readonly navigator = pageNavigator();

  readonly data = input<FunnelData | null>();
  /** While this is true, nothing is drawn. */
  readonly loading = input(false);
  /** The card is drawn flat, inside a box. */
  readonly dashboard = input(false, { transform: booleanAttribute });
  readonly listClicked = output<FunnelRow>();

  private readonly stages = computed(() => this.data()?.funnelStages ?? []);
  protected readonly shape = computed(() => funnelShape(this.stages().length));
  protected readonly bands = computed(() =>
    this.stages().map((stage, index, stages) => {
      const next = stages[index + 1];
      const hasLosses = [stage.LostLeads, stage.LeadsReassignedLeads].some(hasPositiveValue);
      return {
        ...this.shape().bands[index],
        stage,
        next,
        isTerminal: !!this.globals.getStage(stage.StageId)?.IsTerminal,
        isEmpty: !stage.TotalLeadsCount && !stage.ActiveLeadsCount,
        hasBadge: !!next || hasLosses,
      };
    }),
  );
  protected readonly zeroState = computed(
    () => !!this.data()?.funnelStages?.every((stage) => !stage.TotalLeadsCount),
  );
  protected readonly zeroStateData = addLeadPrompt('txt_NoLeadsYetLink');

  protected gotoAddLead(): void {
    void this.navigator.open(leadFormLink);
  }
}
