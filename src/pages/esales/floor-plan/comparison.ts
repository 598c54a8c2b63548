import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { FloorPlanRecord } from '#domain/projects/floor-plan/floor-plan-record';

/** The number of plans in a comparison. */
const PAIR = 2;

/** The plans that are marked for comparison. Plans are marked by id, so the marks survive a reload of the list. */
export class Comparison {
  private readonly marks = signal<readonly FloorPlanRecord[]>([]);

  /** The marked plans in the order of marking, as the list has them now; one that has left it stays as it was. */
  readonly selectedFloorPlans = computed(() =>
    this.marks().map((mark) => this.listed().find(({ Id }) => sameId(Id, mark.Id)) ?? mark),
  );
  readonly isComplete = computed(() => this.marks().length === PAIR);
  /** The listed plans, each with the state of its check box. */
  readonly plans = computed(() =>
    this.listed().map((plan) => {
      const Selected = this.marks().some(({ Id }) => sameId(Id, plan.Id));
      return { ...plan, Selected, Disabled: !Selected && (this.isComplete() || !plan.ImageUrl) };
    }),
  );

  constructor(private readonly listed: () => readonly FloorPlanRecord[]) {}

  /** Takes over the state of a plan's check box. */
  change(plan: FloorPlanRecord): void {
    this.remove(plan);
    if (plan.Selected && !this.isComplete()) this.marks.update((marks) => [...marks, plan]);
  }

  remove(plan: FloorPlanRecord): void {
    this.marks.update((marks) => marks.filter(({ Id }) => !sameId(Id, plan.Id)));
  }

  clear(): void {
    this.marks.set([]);
  }
}
