import type { ProjectRecord } from '../records/project-record';
import type { MarketplaceGroup } from '../records/replies';

type Groups = Promise<readonly MarketplaceGroup[]>;

/** Other developers' projects. Whoever needs them first fetches them, and the others get the same. */
export class Marketplace {
  private groups: Groups | undefined;

  /** After a failure, and while there are no projects, they are fetched again. */
  load(fetch: () => Groups): Groups {
    const groups = (this.groups ??= fetch());
    const forget = () => {
      if (this.groups === groups) this.groups = undefined;
    };
    void groups.then(({ length }) => length || forget(), forget);
    return groups;
  }

  clear(): void {
    this.groups = undefined;
  }
}

/** All projects in one list, the featured ones marked. */
export function withoutGroups(groups: readonly MarketplaceGroup[]): ProjectRecord[] {
  return groups.flatMap(({ Key, PropertyList }) =>
    (PropertyList ?? []).map((project) =>
      Key === 'Feature' ? { ...project, IsMarketFeatured: true } : project,
    ),
  );
}
