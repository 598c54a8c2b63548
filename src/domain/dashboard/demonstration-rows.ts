/** A made-up line of a statistic that the service doesn't count. */
export interface DemonstrationRow {
  name: string;
  value: string;
  /** A fraction as a text, such as ".26". */
  progress: string;
  best?: true;
}

/** Made-up lead cycle times; each further count repeats all rows but the best. */
export function leadCycleRows(count = 1): DemonstrationRow[] {
  if (count > 1) {
    const rows = leadCycleRows(count - 1);
    return [...rows, ...rows.filter((row) => !row.best)];
  }
  return [
    { name: 'Mara Lindqvist', value: '5 Days', progress: '.533', best: true },
    { name: 'Owen Castell', value: '8 Days', progress: '.26' },
    { name: 'Priya Nadar', value: '10 Days', progress: '.13' },
    { name: 'Jonas Weil (You)', value: '90 Days', progress: '.44' },
  ];
}

/** Made-up online rates; each further count repeats all rows. */
export function onlineRateRows(count = 1): DemonstrationRow[] {
  if (count > 1) {
    const rows = onlineRateRows(count - 1);
    return [...rows, ...rows];
  }
  return [
    { name: 'Mara Lindqvist', value: '85%', progress: '.85', best: true },
    { name: 'Owen Castell', value: '80%', progress: '.80' },
    { name: 'Priya Nadar', value: '69%', progress: '.69' },
  ];
}
