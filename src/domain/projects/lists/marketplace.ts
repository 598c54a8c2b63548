import type { ProjectRecord } from '../records/project-record';
import type { MarketplaceGroup } from '../records/replies';

/** The marketplace as it was last fetched. Callers may sort and filter the result: it is a copy. */
export class Marketplace {
  private groups: readonly MarketplaceGroup[] | undefined;

  set(groups: readonly MarketplaceGroup[]): void {
    this.groups = copyOf(groups);
  }

  copy(): MarketplaceGroup[] | undefined {
    return this.groups && copyOf(this.groups);
  }

  /** All projects in one list. Those of a group "Feature" are marked. */
  allProjects(): ProjectRecord[] {
    return (this.groups ?? []).flatMap(({ Key, PropertyList }) =>
      (PropertyList ?? []).map((project) =>
        Key === 'Feature' ? { ...project, IsMarketFeatured: true } : project,
      ),
    );
  }

  clear(): void {
    this.groups = undefined;
  }
}

/** New groups with new lists; the projects in them are values and stay. */
function copyOf(groups: readonly MarketplaceGroup[]): MarketplaceGroup[] {
  return groups.map((group) => ({ ...group, PropertyList: [...(group.PropertyList ?? [])] }));
}
