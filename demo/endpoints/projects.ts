import { type Call, type Reply, signedIn } from '../contract/endpoint';
import {
  choice,
  flag,
  id,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import type { Project } from '../records/project';
import { marketplaceFilters, matches, regionOf } from '../records/project-filters';
import { MARK, parsedProject, rawProject } from './project-record';
import { mediaOf } from './project-media';

const template = { PropertyOnly: oneOf(1), HomeTemplate: oneOf(2), IsForTV: oneOf(false) };

const choices = optional(listOf(choice));
const projectFilterFields = {
  Location: choices,
  PropertyType: choices,
  Tenure: choices,
  Price: optional(recordOf({ Min: optional(number), Max: optional(number) })),
};

const ownList = (_: unknown, { world, session }: Call): Reply => ({
  PropertyList: world.projectsOf(session.organisation).map((project) => rawProject(project)),
});

const one = ({ ProjectId }: { ProjectId: string }, { world, session }: Call): Reply => {
  const project = world.project(ProjectId, session);
  return { PropertyList: project ? [rawProject(project)] : [] };
};

/** The featured listings first, then the others by the side of the town. */
function groups(listings: Project[]) {
  const group = (Key: string, Title: string, projects: Project[]) => ({
    Key,
    Title,
    PropertyList: projects.map(parsedProject),
  });
  const others = listings.filter((project) => !project.featured);
  const sides = [...new Set(others.map((project) => regionOf(project.location)))];
  return [
    group(
      'Feature',
      '',
      listings.filter((project) => project.featured),
    ),
    ...sides.map((side) =>
      group(
        side,
        side,
        others.filter((project) => regionOf(project.location) === side),
      ),
    ),
  ];
}

/** Lists of projects, and what has changed in a project. */
export const projects = {
  GetInternalPropertyList: signedIn({}, ownList),
  propertydata: signedIn(template, ownList),
  GetInternalPropertyDetail: signedIn({ ...template, ProjectId: id }, one),
  SyncPropertySettings: signedIn(
    { PropertyId: id, PropertyMediaDateSync: optional(text), PropertyDataDateSync: optional(text) },
    ({ PropertyId, PropertyMediaDateSync, PropertyDataDateSync }, { world, session }) => {
      const project = world.project(PropertyId, session);
      const current = PropertyMediaDateSync === MARK && PropertyDataDateSync === MARK;
      if (!project || current) return {};
      return {
        Property: { ...rawProject(project), ...mediaOf(project) },
        MediaUpdateMode: 1,
      };
    },
  ),
  propertyfilter: signedIn(
    { Filter: recordOf(projectFilterFields), IsMarketplace: optional(flag) },
    ({ Filter, IsMarketplace }, { world, session }) => {
      const all = IsMarketplace ? world.listings : world.projectsOf(session.organisation);
      return {
        PropertyIdResults: all.filter((project) => matches(project, Filter)).map(({ id }) => id),
      };
    },
  ),
};

/** Other developers' projects, for agents: they come with a commission. */
export const marketplace = {
  GetMarketplacePropertyDetail: signedIn(
    { ...template, ProjectId: id, IsMarketplace: oneOf(true) },
    one,
  ),
  CheckPropertyId: signedIn({ ProjectId: id }, ({ ProjectId }, { world }) => {
    const project = world.listings.find(({ id }) => id === ProjectId);
    if (!project) return { Code: '1', Message: 'The marketplace has no such project.' };
    return { PropertyId: project.id, TrackPropertyId: project.standsFor ?? null };
  }),
  GetMarketplacePropertiesV2: signedIn({}, (_, { world }) => ({
    PropertyGroups: groups(world.listings),
  })),
  GetMarketplaceFiltersV2: signedIn({}, () => ({ MKFilters: marketplaceFilters() })),
};
