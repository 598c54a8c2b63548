/** How many towers the demo draws, and the ranges of their sizes. */
export interface TowerDemoSettings {
  towers: number;
  minFloors: number;
  maxFloors: number;
  minApts: number;
  maxApts: number;
}
export type SettingName = keyof TowerDemoSettings;

export const DEFAULT_SETTINGS: TowerDemoSettings = {
  towers: 4,
  minFloors: 10,
  maxFloors: 12,
  minApts: 10,
  maxApts: 15,
};

const MOST = 60;
const MAXIMUM_OF: Partial<Record<SettingName, SettingName>> = {
  minFloors: 'maxFloors',
  minApts: 'maxApts',
};

/** What is wrong with a setting, in a sentence; none when it can be used. */
export function faultOf(settings: TowerDemoSettings, name: SettingName): string | undefined {
  const [value, maximum] = [settings[name], MAXIMUM_OF[name]];
  if (!Number.isInteger(value) || value < 1 || value > MOST)
    return `Enter a whole number from 1 to ${MOST}.`;
  return maximum && value > settings[maximum] ? 'This is above the maximum.' : undefined;
}

/** Any whole number from `min` to `max`, both included. */
export function randomIntFromInterval(min: number, max: number): number {
  return Math.floor(Math.random() * (max - min + 1) + min);
}
