import { computed, inject, Injectable, signal } from '@angular/core';
import type { Id } from '#core/models/id';
import type { StatusSetting } from '#core/models/locale-settings';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';

/** The name and colours that the organisation gives a `UnitStatus`. */
export type UnitStatusSetting = StatusSetting;

/** Finds a status by its code, as a number or a text. */
export type StatusLookup = (code: Id | null | undefined) => UnitStatusSetting | undefined;

/** Returns the look-up for a list; of two entries with the same code the first counts. */
export function statusLookup(list: readonly UnitStatusSetting[]): StatusLookup {
  const byCode = new Map([...list].reverse().map((status) => [String(status.Id), status]));
  return (code) => byCode.get(String(code));
}

/** The organisation's unit statuses. What is computed from them follows when they arrive. */
@Injectable({ providedIn: 'root' })
export class UnitStatuses {
  private readonly globals = inject(GlobalService);
  private readonly stored = signal<readonly UnitStatusSetting[]>([]);

  /** In the order of a legend; empty before the first `load`. */
  readonly list = this.stored.asReadonly();
  /** The look-up for the list as it is now. */
  readonly lookup = computed(() => statusLookup(this.list()));

  /** Takes over what the last sync has stored. Screens that show statuses call it when they open. */
  async load(): Promise<void> {
    const list = await this.globals.dbget(Stored.UnitStatusSettings);
    // The same list again must not redraw the plans that are open.
    if (JSON.stringify(list) !== JSON.stringify(this.stored())) this.stored.set(list);
  }
}
