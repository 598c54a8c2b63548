/**
 * Who wants which units of Harbour One's first tower: the number of the lead, the units from the first choice on, and
 * the file type of a cheque.
 */
export const INTEREST_CASES: [lead: number, units: string[], cheque?: 'jpg' | 'pdf'][] = [
  [1, ['#05-02', '#06-02'], 'jpg'],
  [3, ['#05-02'], 'pdf'],
  [4, ['#08-04', '#05-02']],
  [10, ['#08-04', '#08-01', '#08-02']],
  [9, ['#08-01', '#09-02', '#09-03']],
  [6, ['#08-05', '#09-01', '#08-02']],
];

/** How many of them want the unit of that name. */
export const interestsIn = (unit: string): number =>
  INTEREST_CASES.filter(([, units]) => units.includes(unit)).length;
