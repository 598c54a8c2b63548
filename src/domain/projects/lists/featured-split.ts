import type { ProjectRecord } from '../records/project-record';
import type { MarketplaceGroup } from '../records/replies';

/** Other developers' projects of one region. */
export interface RegionGroup extends MarketplaceGroup {
  readonly PropertyList: readonly ProjectRecord[];
}

/** The marketplace: its featured projects, and all by region. */
export interface MarketplaceLists {
  readonly featured: readonly ProjectRecord[];
  readonly groups: readonly RegionGroup[];
}

/**
 * Adds the featured projects at the end of their regions as well. The service sends them in a group of their own; those
 * of a region without a group are only featured.
 */
export function splitFeatured(groups: readonly MarketplaceGroup[]): MarketplaceLists {
  const featured = groups.find(({ Key }) => Key === 'Feature')?.PropertyList ?? [];
  const regions = groups.filter(({ Key }) => Key !== 'Feature');
  const groupOf = ({ Region }: ProjectRecord) =>
    regions.find(({ PropertyList }) => PropertyList?.[0] && PropertyList[0].Region === Region);
  return {
    featured,
    groups: regions.map((group) => ({
      ...group,
      PropertyList: [
        ...(group.PropertyList ?? []),
        ...featured.filter((project) => groupOf(project) === group),
      ],
    })),
  };
}
