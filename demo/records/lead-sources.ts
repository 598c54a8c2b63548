import type { Project } from './project';

/** A source or a campaign. */
export interface Origin {
  id: number;
  name: string;
  online?: true;
  inactive?: true;
  /** The places of its projects among the organisation's; none means all. */
  projects?: number[];
}

/** Where leads come from. */
export const SOURCES: Origin[] = [
  { id: 1, name: 'Portal', online: true },
  { id: 2, name: 'Social ads', online: true },
  { id: 3, name: 'Walk-in' },
  { id: 4, name: 'Referral' },
  { id: 5, name: 'Old fair', inactive: true },
];

/** What made them ask. */
export const CAMPAIGNS: Origin[] = [
  { id: 1, name: 'Launch', projects: [0, 1] },
  { id: 2, name: 'Spring' },
  { id: 3, name: 'Roadshow', projects: [2] },
];

/** The name of a source or campaign; empty for none. */
export const nameIn = (origins: Origin[], id: number | undefined): string =>
  origins.find((origin) => origin.id === id)?.name ?? '';

/** The projects that it belongs to, as JSON text; empty means all. */
export const attributeOf = ({ projects }: Origin, own: Project[]): string =>
  projects ? JSON.stringify(projects.flatMap((place) => own[place]?.id ?? [])) : '';
