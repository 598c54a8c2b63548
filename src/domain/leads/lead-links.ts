import { RoutePaths } from '#core/constants/route-paths';
import { PageLink } from '#core/navigation/page-link';
import type { Lead } from './lead';

/** What the lead form is for. */
export type LeadFormKind = 'create' | 'duplicate' | 'edit';

/** The initial state of the lead form; without a state it creates a lead of the signed-in agent. */
export interface LeadFormNavState {
  type: LeadFormKind;
  /** The values to start with. */
  data?: Partial<Lead> | null;
}

/** Transient, which keeps a buyer's particulars out of the browser's history. */
export const leadFormLink = new PageLink<LeadFormNavState>(RoutePaths.LEAD_CREATE, {
  transient: true,
});
export const leadSearchLink = new PageLink(RoutePaths.LEAD_SEARCH);
