import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { AvailableUnit } from '../records/interest-records';
import type { ChosenUnit } from './unit-slots';

/** What the unit search is opened with. */
export interface UnitSearchModalData {
  PropertyId: Id;
  /** The units that the form already has. */
  SelectedUnitId: readonly ChosenUnit[];
  /** The unit that counts as the current selection. */
  UnitId?: Id | null;
  /** "priority" when the pick is for a ballot's priority list. */
  type?: 'priority';
}

/** A unit that was found. One that the form already has is marked, and can't be picked. */
export interface AvailableUnitItem extends AvailableUnit {
  IsSelected?: true;
  /** Says where the form has it. */
  SelectedIndxStr?: string;
}

/**
 * The units with their marks. `tagOf` returns the text for a position, counted from 1. A form without any unit may pick
 * any.
 */
export function markChosen(
  units: readonly AvailableUnit[],
  { SelectedUnitId: chosen, UnitId: current }: UnitSearchModalData,
  tagOf: (position: number) => string,
): AvailableUnitItem[] {
  const tagFor = ({ UnitId }: AvailableUnit) => {
    if (chosen.length && sameId(UnitId, current)) return 'Current Selection';
    const slot = chosen.find((one) => sameId(one.UnitId, UnitId));
    return slot && tagOf(slot.Priority + 1);
  };
  return units.map((unit) => {
    const SelectedIndxStr = tagFor(unit);
    return SelectedIndxStr ? { ...unit, IsSelected: true, SelectedIndxStr } : unit;
  });
}
