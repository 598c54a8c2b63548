import { inject, Injectable } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { ProjectRecord } from '../records/project-record';
import { readTexts } from '../records/record-texts';
import { KeptProjects, type KeptList } from './kept-projects';
import { syncedProject } from './synced-project';

/** What pages and the settings sync do with the kept projects. Marketplace projects are never kept. */
@Injectable({ providedIn: 'root' })
export class ProjectCache {
  private readonly kept = inject(KeptProjects);

  /** The kept projects as they are now. None before they were read, and while some are missing. */
  readonly wholeList = this.kept.wholeList;

  async getProjectsFromLocalDB(): Promise<KeptList['list']> {
    return (await this.kept.read()).list;
  }

  /** Forgets all projects, so that the next list comes from the service. */
  cleanProjectsFromLocalDB(): Promise<void> {
    return this.kept.replace(null);
  }

  async getLocalPropertyById(id: Id): Promise<ProjectRecord | undefined> {
    const list = await this.getProjectsFromLocalDB();
    return list?.find((project) => sameId(project.Id, id));
  }

  /** Replaces a kept project with a newer record; a project that isn't kept is not added. */
  async setProjectToLocalDB(project: ProjectRecord): Promise<void> {
    if (!project.isMarketplace) await this.kept.changeOne(project.Id, () => project);
  }

  /** Lays a few new fields over a kept project. */
  async changeProjectInLocalDB(id: Id, changes: Partial<ProjectRecord>): Promise<void> {
    await this.kept.changeOne(id, (project) => ({ ...project, ...changes }));
  }

  async removePropertyInLocalDBWithIds(ids?: readonly Id[] | null): Promise<void> {
    if (!ids?.length) return;
    const gone = new Set(ids.map(String));
    await this.kept.change((list) => {
      const left = list?.filter((project) => !gone.has(String(project.Id)));
      return left && left.length < list!.length ? left : list;
    });
  }

  /** Adds projects from the service; those that are kept stay as they are. */
  async addMorePropertiesToLocalDB(projects?: readonly ProjectRecord[] | null): Promise<void> {
    if (projects?.length) await this.add(projects.map((project) => readTexts(project)));
  }

  /** Adds projects whose texts have been read. */
  async add(projects: readonly ProjectRecord[]): Promise<void> {
    await this.kept.change((list) => {
      const all = new Map(list?.map((project) => [String(project.Id), project]));
      for (const project of projects) {
        const id = String(project.Id);
        if (!all.has(id)) all.set(id, project);
      }
      return list?.length === all.size ? list : [...all.values()];
    });
  }

  /** Applies a sync's changes to a kept project. Returns the new record, for a caller that passes in the old one. */
  async updateNewProjectToDB(
    synced: ProjectRecord,
    old?: ProjectRecord | null,
    mediaUpdateMode?: number,
  ): Promise<ProjectRecord | null> {
    // By the time of a late reply another project may be selected.
    const before = sameId(old?.Id, synced.Id) ? old : undefined;
    const project = await this.kept.changeOne(synced.Id, (kept) =>
      syncedProject(synced, kept, before ?? kept, mediaUpdateMode),
    );
    return (before && project) || null;
  }
}
