import { type NavigationSource, RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';
import type { FloorPlanRecord } from './floor-plan/floor-plan-record';
import type { ProjectRecord } from './records/project-record';

/** Opened with a state, the list has a back arrow instead of the menu, unless the state says `rootPage`. */
export const projectListLink = new PageLink<{ rootPage?: boolean }>(RoutePaths.PROJECT_LIST);
export const marketplaceLink = new PageLink(RoutePaths.MARKETPLACE_LIST);

/** Which projects are searched. */
export interface ProjectSearchState {
  /** Names what is searched. */
  title: string;
  isMarketplace?: boolean;
}
export const projectSearchLink = new PageLink<ProjectSearchState>(RoutePaths.PROJECT_SEARCH);

/** How the user came to a project. */
export interface ProjectOpening {
  source: NavigationSource;
  /** The own project that a marketplace project stands for. */
  trackPropertyId?: Id | null;
  isMarketPlaceFeatured?: boolean;
}
export const projectLink = new PageLink<ProjectOpening, 'id'>(`${RoutePaths.PROJECT_DETAIL}/:id`);
export const marketProjectLink = new PageLink<ProjectOpening, 'id'>(
  `${RoutePaths.MARKET_PROJECT_DETAIL}/:id`,
);

/** What the list passes to the page of a marketplace project. */
export function marketOpening(project: ProjectRecord, source: NavigationSource): ProjectOpening {
  return {
    source,
    trackPropertyId: project.TrackPropertyId,
    isMarketPlaceFeatured: project.IsFeatured,
  };
}

// These pages are about the selected project.
export const projectInfoLink = new PageLink(RoutePaths.PROJECT_INFO_DETAIL);
export const contactsLink = new PageLink(RoutePaths.CONTACTS);
export const galleryLink = new PageLink(RoutePaths.GALLERY);
export const filesLink = new PageLink(RoutePaths.FILES);
export const nearbyPlacesLink = new PageLink(RoutePaths.MAP_DETAIL);

/** The floor plans to start with, by the name or id of their unit type. */
export interface FloorPlansState {
  filter: { UnitType: Id[] };
}
export const floorPlansLink = new PageLink<FloorPlansState, 'id'>(RoutePaths.FLOOR_PLAN);

/** The floor plans to show side by side. */
export interface FloorPlanCompareState {
  selectedFloorPlans: readonly FloorPlanRecord[];
}
export const floorPlanCompareLink = new PageLink<FloorPlanCompareState>(
  RoutePaths.FLOOR_PLAN_COMPARE,
);
