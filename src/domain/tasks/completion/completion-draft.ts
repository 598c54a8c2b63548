import { computed, signal } from '@angular/core';
import { LostOrderNo } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { TaskCompletion } from '#core/models/task-form';
import type { CachedSettings } from '#core/state/store-table';
import {
  asOptions,
  stageOptions,
  type Targets,
  targetsOf,
} from '#domain/leads/actions/selected-lead/action-choices';

/** The `OrderNo` of the stage in which leads start. */
const FIRST = 1;

/** The settings that a completion chooses from. */
export type PipelineSettings = Pick<
  CachedSettings,
  'CrmStageSettings' | 'CrmStatusSettings' | 'CrmSettings'
>;

/** The lead's new stage and status after a task, while the user chooses them. */
export class CompletionDraft {
  private readonly moving = signal(false);
  private readonly targets: Targets;

  readonly statuses: readonly FieldOption[];
  /** The lead's present stage can't be chosen. */
  readonly stages: readonly FieldOption[];
  readonly reasons: readonly FieldOption[];

  readonly statusId = signal<Id | undefined>(undefined);
  /** The stage to move to. */
  readonly stageId = signal<Id | undefined>(undefined);
  readonly reasonId = signal<Id | undefined>(undefined);
  readonly movesLead = this.moving.asReadonly();
  readonly needsReason = computed(
    () => this.moving() && !!this.stage(this.stageId())?.RequireNotes,
  );
  readonly lacksReason = computed(() => this.needsReason() && this.reasonId() === undefined);

  constructor(
    private readonly start: TaskCompletion,
    private readonly settings: PipelineSettings,
  ) {
    const { BuyerId, StageId, StatusId, LeadStageId } = start.StageStatusDetails;
    const lead = { Id: BuyerId, StageId };
    this.targets = targetsOf(stageOptions(settings.CrmStageSettings), [lead], 'StageId');
    this.stages = this.targets.options;
    this.statuses = asOptions(
      settings.CrmStatusSettings.filter(({ OrderNo }) => OrderNo !== LostOrderNo),
    );
    this.reasons = asOptions(settings.CrmSettings.LostReason ?? []);
    this.statusId.set(StatusId);
    // A lead with a completed task is no longer new.
    this.setMoving(this.stage(LeadStageId)?.OrderNo === FIRST);
  }

  /** The name of the stage that the lead would leave. */
  get stageName(): string | undefined {
    return this.stages.find(({ disable }) => disable)?.Label;
  }

  /** A move starts with the next stage as its target. */
  setMoving(moving: boolean): void {
    this.moving.set(moving);
    this.stageId.set(this.targets.preset);
  }

  /** The completion as it is sent, with its closing remark. */
  completion(Details: string): TaskCompletion {
    const before = this.start.StageStatusDetails;
    const target = this.moving() ? this.stageId() : undefined;
    const StageStatusDetails = {
      ...before,
      StageId: target ?? before.StageId,
      StatusId: this.statusId() ?? before.StatusId,
      Remarks: (this.needsReason() ? this.reasonId() : undefined) ?? before.Remarks,
    };
    return { ...this.start, Details, StageStatusDetails };
  }

  private stage(id: Id | null | undefined) {
    return this.settings.CrmStageSettings.find(({ Id }) => sameId(Id, id));
  }
}
