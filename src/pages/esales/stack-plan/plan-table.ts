import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { RequestFilter } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { liveUnits } from '#domain/units/live-units';
import type { StackPlan } from '#domain/units/plan-list';
import type { StackPlanTableReply, StackTable } from '#domain/units/records/stack-table';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { TableRows } from './table-rows';

/** The `Type` of a plan of houses on their own land. */
const LANDED = 2;

/** The last reply about a plan. */
interface Answer {
  plan: StackPlan;
  filter: RequestFilter;
  /** None when there is nothing to draw. */
  table?: StackTable;
  emptyMessage?: string;
}

/** The units of the chosen plan under the chosen filter, kept up to date. */
@Injectable()
export class PlanTable {
  private readonly units = inject(UnitService);
  private readonly statuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);

  private project?: ProjectRecord;
  private refreshSeconds?: number;
  private readonly plan = signal<StackPlan | undefined>(undefined);
  private readonly filter = signal<RequestFilter>({});
  private readonly answer = signal<Answer | undefined>(undefined);
  private readonly request = load<StackPlanTableReply, [StackPlan, 'loader' | 'background']>(
    (plan) => this.getStackPlanTable(plan),
    {
      loader: (_, manner) => manner === 'loader',
      onLoaded: (reply, plan) => this.take(reply, plan),
      onError: () => this.fail(),
    },
  );
  private readonly live = liveUnits(() => this.run('background'), {
    pollSeconds: () => this.refreshSeconds,
  });

  readonly selectedStackplan = this.plan.asReadonly();
  readonly hasFilter = computed(() => Object.keys(this.filter()).length > 0);
  /** The plan whose units are on screen. */
  readonly shownPlan = computed(() => this.answer()?.plan);
  /** The filter that these units pass. */
  readonly shownFilter = computed(() => this.answer()?.filter);
  readonly landed = computed(() => this.shownPlan()?.Type === LANDED);
  readonly isEmpty = computed(() => !!this.answer() && !this.answer()?.table);
  /** There is nothing to show, since no request has succeeded yet. */
  readonly failed = computed(() => this.request.lastFailed() && !this.answer());
  readonly emptyMessage = computed(() => this.answer()?.emptyMessage);
  /** None while there is nothing to draw. */
  readonly rows = linkedSignal<StackTable | undefined, TableRows | undefined>({
    source: () => this.answer()?.table,
    computation: (table, before) =>
      table && new TableRows(table, this.statuses.lookup(), before?.value),
  }).asReadonly();

  /** Starts to follow a project's units. The first filter loads them. */
  open(project: ProjectRecord, plan: StackPlan): void {
    this.project = project;
    this.plan.set(plan);
    void this.statuses.load();
    this.live.follow(project.Id);
  }

  /** Loads the units that pass a filter; it stays for other plans. */
  applyFilter(filter: RequestFilter): void {
    this.filter.set(filter);
    this.reload();
  }

  /** Loads another plan. */
  choose(plan: StackPlan): void {
    this.plan.set(plan);
    this.reload();
  }

  /** Reloads the units. */
  reload(): void {
    void this.live.during(this.run('loader'));
  }

  private async run(manner: 'loader' | 'background'): Promise<boolean> {
    const plan = this.plan();
    return !!plan && this.request.run(plan, manner);
  }

  private async getStackPlanTable(plan: StackPlan): Promise<StackPlanTableReply> {
    const { Id, isMarketplace } = this.project!;
    const reply = await this.units.getStackPlanTable({
      Filter: this.filter(),
      PropertyId: Id,
      SiteplanId: plan.Id,
      IsMarketplace: isMarketplace,
    });
    return answered(reply);
  }

  private take(reply: StackPlanTableReply, plan: StackPlan): void {
    const { Units, Message, RefreshFrequency } = reply;
    const units = hasCode(reply, ResponseCode.PASS) ? Units : null;
    this.refreshSeconds = RefreshFrequency || this.refreshSeconds;
    const emptyMessage = units ? this.emptyMessage() : Message;
    const table = units?.length ? reply : undefined;
    this.answer.set({ plan, filter: this.filter(), emptyMessage, table });
  }

  private fail(): void {
    // Towers use the same unit names: one tower's units must never appear under another's name.
    this.plan.update((chosen) => this.shownPlan() ?? chosen);
    this.live.tellOnce(this.translation.translate('lbl_ErrorLoadStackplan'));
  }
}
