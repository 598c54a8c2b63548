import { inject, Injectable } from '@angular/core';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { mediaOf } from '#domain/projects/cache/synced-project';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { readTexts } from '#domain/projects/records/record-texts';

/** Loads the data of a project's page, and keeps it for the other pages. */
@Injectable({ providedIn: 'root' })
export class DetailLoader {
  private readonly projects = inject(ProjectService);

  /** A project with its media; without `IsMediaLoaded` they couldn't be loaded. Null when there is no such project. */
  async load(id: Id, isForeign: boolean): Promise<ProjectRecord | null> {
    const project = isForeign
      ? await this.foreignProject(id)
      : await this.projects.getInternalPropertyDetailFromApi(id);
    if (!project || project.IsMediaLoaded) return project;
    // The device may have kept media from another day: a failure must not take them away.
    const media = await this.loadMedia(project).catch(() => undefined);
    return { ...project, ...media };
  }

  /** The media of a project. */
  async loadMedia(project: ProjectRecord): Promise<Partial<ProjectRecord>> {
    const query = { PropertyId: project.Id, IsMarketplace: project.isMarketplace };
    const reply = answered(await this.projects.getMediaData(query), 'ListImages');
    const media = { ...mediaOf(reply), IsMediaLoaded: true };
    void this.projects.setProjectToLocalDB({ ...project, ...media });
    return media;
  }

  private async foreignProject(id: Id): Promise<ProjectRecord | null> {
    const { PropertyList } = await this.projects.getPropertyDetail(id);
    const project = PropertyList?.[0];
    return project
      ? {
          ...readTexts(project),
          isMarketplace: !project.TrackPropertyId,
          IsMarketFeatured: project.IsFeatured,
        }
      : null;
  }
}
