import type { FilterValue } from '#core/models/filter';

/** Where the knobs of a range stand: a bound that nobody chose, or that is 0, lies at its limit. */
export function chosenBounds(range: FilterValue = {}): { lower: number; upper: number } {
  const { Min = 0, Max = 100, SelectedMin, SelectedMax } = range;
  return { lower: SelectedMin || Min, upper: SelectedMax || Max };
}
