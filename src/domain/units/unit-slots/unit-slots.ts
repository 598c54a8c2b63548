import { computed, signal } from '@angular/core';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';

/** The unit of a slot; without an id the slot is empty. */
export interface SlotUnit {
  UnitId?: Id | null;
  UnitName?: string;
  /** On a ballot: its place in the unit's queue. */
  UnitPriority?: number;
}

/** One row of the list. Its key stays when it moves up or gets another unit. */
export interface UnitSlot extends SlotUnit {
  key: number;
}

/** A unit in a form, with the index of its slot. */
export interface ChosenUnit {
  UnitId: Id;
  Priority: number;
}

/** How many units an interest may name where its project doesn't say. */
export const USUAL_LIMIT = 5;

/** The slot of the unit that a form was opened for. */
export function firstSlot(UnitId: Id, name: string, translate: Translate): SlotUnit {
  return { UnitId, UnitName: `${name} (${translate('lbl_ThisUnit')})` };
}

/** The units that a buyer wants, in the order of their priority and up to a limit. */
export class UnitSlots {
  private readonly slots = signal<readonly UnitSlot[]>([]);
  private readonly touched = signal(false);
  private lastKey = 0;

  readonly rows = this.slots.asReadonly();
  /** Whether a slot was added, filled or removed since the start. */
  readonly changed = this.touched.asReadonly();
  readonly isFull = computed(() => this.slots().length >= this.limit);
  /** The filled slots. Empty ones count in the index. */
  readonly chosen = computed(() =>
    this.slots().flatMap(({ UnitId }, Priority): ChosenUnit[] =>
      UnitId ? [{ UnitId, Priority }] : [],
    ),
  );

  /** @param start The first slots; `{}` is an empty one. */
  constructor(
    readonly limit: number,
    start: readonly SlotUnit[] = [],
  ) {
    this.slots.set(start.map((unit) => ({ ...unit, key: ++this.lastKey })));
  }

  /** Appends an empty slot, unless the list is full. */
  add(): void {
    if (!this.isFull()) this.change([...this.slots(), { key: ++this.lastKey }]);
  }

  /** Puts a unit into a slot. */
  fill({ key }: UnitSlot, unit: SlotUnit): void {
    this.change(this.slots().map((slot) => (slot.key === key ? { ...unit, key } : slot)));
  }

  /** Takes a slot out; the later ones move up. */
  remove({ key }: UnitSlot): void {
    this.change(this.slots().filter((slot) => slot.key !== key));
  }

  private change(slots: readonly UnitSlot[]): void {
    this.slots.set(slots);
    this.touched.set(true);
  }
}
