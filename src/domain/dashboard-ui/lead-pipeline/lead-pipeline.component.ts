import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { EmptyGuid } from '#core/constants/lead-codes';
import { TaskFilter } from '#core/constants/task-codes';
import { sameId } from '#core/functions/ids';
import { sum } from '#core/functions/lists';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { LeadPipelineCard, PipelineStageCount } from '#domain/dashboard/lead-figures';
import { leadFormLink } from '#domain/leads/lead-links';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvTooltipComponent } from '#shared/ui/tooltip/tooltip.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { addLeadPrompt } from '../add-lead-prompt';
import { FigureRowComponent } from '../figure-row/figure-row.component';
import { ViewAllComponent } from '../view-all/view-all.component';

/** The leads behind a tapped figure: of a stage, without an upcoming task, idle, or lost. */
export type PipelineTarget =
  PipelineStageCount | { TaskId: TaskFilter } | { TagId: Id } | { LostLeads: Id };

/** By how many percent the last bar is narrower than the first. */
const NARROWING = 45;

/** The active leads of a project or of an agent by stage, and those that need attention. */
@Component({
  selector: 'app-nv-lead-pipeline',
  imports: [
    FigureRowComponent,
    NvTooltipComponent,
    NvZeroStateComponent,
    TranslatePipe,
    ViewAllComponent,
  ],
  templateUrl: './lead-pipeline.component.html',
  styleUrl: './lead-pipeline.component.scss',
  host: { '[class.flat]': 'dashboard()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvLeadPipelineComponent {
  private readonly globals = inject(GlobalService);
  private readonly navigator = pageNavigator();

  readonly data = input<LeadPipelineCard | null>();
  /** The help text of the idle leads, translated. */
  readonly idleToolTip = input<string>();
  /** Shows the link to all pipelines, and allows the zero state. */
  readonly showViewAll = input(false, { transform: booleanAttribute });
  /** The agent's name heads the card. */
  readonly showAgentInfo = input(false, { transform: booleanAttribute });
  /** An empty pipeline offers to add a lead even when it isn't the user's own. */
  readonly zeroStateConditional = input(false, { transform: booleanAttribute });
  /** The card is drawn flat, inside a box. */
  readonly dashboard = input(false, { transform: booleanAttribute });
  /** A figure other than zero was tapped. */
  readonly itemClicked = output<PipelineTarget>();
  readonly viewAllClicked = output();

  protected readonly withoutTask = { TaskId: TaskFilter.NoUpComing };
  protected readonly idle = { TagId: EmptyGuid };
  protected readonly lost = { LostLeads: EmptyGuid };
  protected readonly zeroStateData = addLeadPrompt('txt_LinkAddLead');

  protected readonly bars = computed(() =>
    (this.data()?.PipelineInfo ?? []).map((stage, index, { length }) => ({
      stage: { ...stage, Count: stage.Count ?? 0 },
      width: 100 - (NARROWING * index) / Math.max(length - 1, 1),
      isDeep: index >= length - 2,
    })),
  );
  protected readonly totalCount = computed(() => sum(this.bars().map(({ stage }) => stage.Count)));
  protected readonly hasLostRow = computed(() => (this.data()?.TotalLeadsLost ?? -1) > -1);
  protected readonly invitesToAdd = computed(() => {
    const user = this.globals.UserProfile;
    const isOwn = !!user && sameId(user.Id, this.data()?.AgentId);
    return this.showViewAll() && (this.zeroStateConditional() || isOwn);
  });

  protected onZeroAction(): void {
    void this.navigator.open(leadFormLink);
  }
}
