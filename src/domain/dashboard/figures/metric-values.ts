/** An agent's figure beside the team's: places on a scale from 0 to 100, and texts to show as they are. */
export interface MetricValues {
  you: number;
  average: number;
  best: number;
  youText: string;
  bestText: string;
  avgText: string;
}
