import type { Unit } from './unit';

/**
 * Who wants which units of Harbour One's first tower, and which villas: the number of the lead, the units from the
 * first choice on, and the file type of a cheque.
 */
export const INTEREST_CASES: [lead: number, units: string[], cheque?: 'jpg' | 'pdf'][] = [
  [1, ['#05-02', '#06-02'], 'jpg'],
  [3, ['#05-02'], 'pdf'],
  [4, ['#08-04', '#05-02']],
  [10, ['#08-04', '#08-01', '#08-02']],
  [9, ['#08-01', 'Lot 17', 'Lot 21']],
  [6, ['#08-05', 'Lot 17', '#08-02']],
];

/** Whether the names above mean this unit of Harbour One: the other towers use the same ones. */
export const hasInterestCases = ({ buildingName }: Unit): boolean =>
  ['Tower A', 'Garden Villas'].includes(buildingName);

/** How many of them want the unit of that name. */
export const interestsIn = (unit: string): number =>
  INTEREST_CASES.filter(([, units]) => units.includes(unit)).length;
