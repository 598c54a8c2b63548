import { visitorSheet } from './lead-lists';
import type { Project } from './project';
import { PROSPECT_SWITCHES, SWITCHES, type Switches } from './switches';

/** One organisation and what it switched on. */
export interface Organisation {
  code: string;
  name: string;
  switches: Switches;
  /** When its settings last changed: the mark that the app sends back with each sync. */
  changed: number;
}

const NAMES: Record<string, string> = {
  DEMO: 'Demo Homes',
  MINI: 'Mini Homes',
  STOCK: 'Stockwell Homes',
  AGENCY: 'Lighthouse Agency',
  SAFE: 'Safe Harbour Homes',
  CALLS: 'Callwell Homes',
  VIEW: 'Glasshouse Homes',
  qdr: 'Quiet Dunes Residences',
};

/** All organisations, by code. */
export const makeOrganisations = (now: number, projects: Project[]): Map<string, Organisation> =>
  new Map(
    Object.entries(NAMES).map(([code, name]) => {
      const own = projects.filter(({ organisation }) => organisation === code);
      const switches = { ...SWITCHES[code], ESignConfigJson: visitorSheet(own) };
      return [code, { code, name, switches, changed: now }];
    }),
  );

/** The switches as they are sent, with the organisation's name and the mark for the next sync. */
export const settingOf = ({ code, name, switches, changed }: Organisation, prospect = false) => ({
  ...switches,
  ...(prospect && PROSPECT_SWITCHES),
  OrgName: code,
  OrgDisplayName: name,
  LastDateSync: String(changed),
});
