import type { FilterValue } from '#core/models/filter';

/** The positions of a range's knobs: a bound that wasn't chosen, or that is 0, is at its limit. */
export function chosenBounds(range: FilterValue = {}): { lower: number; upper: number } {
  const { Min = 0, Max = 100, SelectedMin, SelectedMax } = range;
  return { lower: SelectedMin || Min, upper: SelectedMax || Max };
}
